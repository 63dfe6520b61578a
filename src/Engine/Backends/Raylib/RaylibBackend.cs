using Raylib_cs;
using Tarnmere.Engine.Backends.Headless;
using Tarnmere.Engine.Sound;
using Rl = Raylib_cs.Raylib;

namespace Tarnmere.Engine.Backends.Raylib;

/// <summary>What the window should be like.</summary>
/// <param name="Size">In pixels; null for as large as the screen allows at 1:2.</param>
public sealed record WindowOptions(string Title, (int Width, int Height)? Size = null, bool IsSilent = false);

/// <summary>A native window with graphics, input and sound.</summary>
public sealed class RaylibBackend : IBackend
{
    readonly RaylibGraphics _graphics;

    public RaylibBackend(WindowOptions options)
    {
        Rl.SetTraceLogLevel(TraceLogLevel.Warning);
        Rl.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint);
        var (width, height) = options.Size ?? (500, 1000);
        Rl.InitWindow(width, height, options.Title);
        Rl.SetExitKey(KeyboardKey.Null);
        _graphics = new RaylibGraphics();
    }

    public IGraphics Graphics => _graphics;
    public ISoundOutput Sound { get; } = new SilentOutput();
    public int Width => Rl.GetRenderWidth();
    public int Height => Rl.GetRenderHeight();
    public event Action<bool>? FocusChanged;
    bool _hasFocus = true, _hasPicture;
    public string ClipboardText { set => Rl.SetClipboardText(value); }

    public bool Poll(InputState into)
    {
        // Shown here and not in EndFrame: what waits for the end of a frame may still capture the picture.
        if (_hasPicture) Rl.SwapScreenBuffer();
        _hasPicture = false;
        Rl.PollInputEvents();
        into.Pointer = Rl.GetMousePosition();
        into.IsPressed = Rl.IsMouseButtonDown(MouseButton.Left);
        into.Wheel = Rl.GetMouseWheelMove();
        into.Keys.Clear();
        if (Rl.IsKeyPressed(KeyboardKey.Escape)) into.Keys.Add(Key.Escape);
        var hasFocus = Rl.IsWindowFocused() && !Rl.IsWindowMinimized();
        if (hasFocus != _hasFocus) FocusChanged?.Invoke(_hasFocus = hasFocus);
        return !Rl.WindowShouldClose();
    }

    public void BeginFrame() => _graphics.BeginFrame(Width, Height);

    public void EndFrame() => _hasPicture = true;

    /// <summary>Writes the last drawn frame to a PNG file. Call it between two frames.</summary>
    public void SaveScreenshot(string path)
    {
        using var picture = _graphics.Capture(new PixelRect(0, 0, Width, Height));
        PngFile.Write(path, _graphics, picture);
    }

    public bool Open(Uri address) => false;

    public void Dispose()
    {
        _graphics.Dispose();
        Rl.CloseWindow();
    }
}
