namespace Tarnmere.Game.Core.Services.Videos;

/// <summary>Pauses the game while something else has the screen: game time stops, and pointer and keys are blocked.</summary>
internal sealed class GameHold : IDisposable
{
    readonly float _scale = Time.Scale;
    readonly IDisposable _pointer;

    public GameHold()
    {
        Time.Scale = 0;
        _pointer = Pointer.HoldBack(except: Stage);
    }

    /// <summary>Covers the screen. Its children still get the pointer. It is destroyed with the hold.</summary>
    public Node Stage { get; } = new Node("stage", Host.Current.Root).FillParent();

    public void Dispose()
    {
        Time.Scale = _scale;
        _pointer.Dispose();
        Stage.Destroy();
    }
}
