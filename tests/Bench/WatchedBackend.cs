using Tarnmere.Engine.Sound;

namespace Tarnmere.Bench;

/// <summary>Takes input from the bot and draws in a window.</summary>
sealed class WatchedBackend(IBackend input) : IBackend
{
    readonly IBackend _window = FullScreen.NewWindow();
    readonly InputState _ignored = new();

    public IGraphics Graphics => _window.Graphics;
    public ISoundOutput Sound => input.Sound;
    public int Width => _window.Width;
    public int Height => _window.Height;
    public string ClipboardText { set => input.ClipboardText = value; }

    public event Action<bool>? FocusChanged { add => input.FocusChanged += value; remove => input.FocusChanged -= value; }

    public bool Poll(InputState into)
    {
        _window.Poll(_ignored);
        return input.Poll(into);
    }

    /// <summary>Shows the drawn frame now and not at the next poll. A software renderer does most of its work here.</summary>
    public void Present() => _window.Poll(_ignored);

    public void BeginFrame() => _window.BeginFrame();
    public void EndFrame() => _window.EndFrame();
    public void TrimMemory() => _window.TrimMemory();
    public bool Open(Uri address) => input.Open(address);
    public void Dispose() => _window.Dispose();
}
