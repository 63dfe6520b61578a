namespace Tarnmere.Game.App;

public sealed partial class Shell
{
    /// <summary>Long enough to see that the button was pressed.</summary>
    const float RestartDelay = 1;

    Sequence? _restart;

    /// <summary>Restarts the process after a short delay. The caller saves first.</summary>
    public void RestartAndroid()
    {
        if (_restart is not { IsRunning: true }) _restart = Node.After(RestartDelay, Host.Restart);
    }
}
