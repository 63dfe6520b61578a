namespace Tarnmere.Game.App;

public sealed partial class Shell
{
    /// <summary>Long enough to see that the button was pressed.</summary>
    const float RestartDelay = 1;

    Sequence? _restart;

    /// <summary>Ends the game in a moment and starts it again. The caller has saved.</summary>
    public void RestartAndroid()
    {
        if (_restart is not { IsRunning: true }) _restart = Node.After(RestartDelay, Host.Restart);
    }
}
