using Raylib_cs;
using Tarnmere.Engine.Backends.Headless;
using Tarnmere.Engine.Sound;
using Rl = Raylib_cs.Raylib;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>A native window with graphics, input and sound.</summary>
public sealed unsafe class NativeBackend : IBackend
{
    const int SmallestWidth = 240, SmallestHeight = 400;

    /// <summary>What title bar and task bar take of the screen's height, in units of 96 to the inch.</summary>
    const int BarsHeight = 90;

    readonly RaylibGraphics _graphics;
    readonly RaylibSound? _sound;
    readonly WindowInput _input = new();
    readonly FramePacer? _pacer;
    bool _hasFocus = true, _hasPicture;

    public NativeBackend(WindowOptions options)
    {
        LibraryLog.Listen(options.IsVerbose);
        // Hidden until it has its size. It keeps running when minimised: a signal may end the program there too.
        var flags = ConfigFlags.ResizableWindow | ConfigFlags.HiddenWindow | ConfigFlags.AlwaysRunWindow;
        if (options.IsPaced) flags |= ConfigFlags.VSyncHint;
        if (OperatingSystem.IsMacOS()) flags |= ConfigFlags.HighDpiWindow;
        Rl.SetConfigFlags(flags);
        Rl.InitWindow(SmallestWidth, SmallestHeight, options.Title);
        if (!Rl.IsWindowReady()) throw new InvalidOperationException("No window can be opened: there is no screen, or it cannot draw with OpenGL 3.3.");
        Rl.SetExitKey(KeyboardKey.Null);
        Rl.SetWindowMinSize(SmallestWidth, SmallestHeight);
        Place(options.Size);
        Rl.ClearWindowState(ConfigFlags.HiddenWindow);

        _graphics = new RaylibGraphics();
        if (!options.IsSilent && (_sound = RaylibSound.Open()) == null) Log.Info("There is no sound device; the game is silent.");
        if (options.IsPaced) _pacer = new FramePacer(new SystemClock(), _input);
        if (!options.IsVerbose) Rl.SetTraceLogLevel(TraceLogLevel.Warning);
    }

    public IGraphics Graphics => _graphics;
    public ISoundOutput Sound => field ??= _sound ?? (ISoundOutput)new SilentOutput();
    public int Width => Rl.GetRenderWidth();
    public int Height => Rl.GetRenderHeight();
    public event Action<bool>? FocusChanged;
    public string ClipboardText { set => Rl.SetClipboardText(value); }
    public string Language => field ??= SystemLanguage.Find();

    public bool Poll(InputState into)
    {
        // Shown here and not in EndFrame: what waits for the end of a frame may still capture the picture.
        if (_hasPicture) Rl.SwapScreenBuffer();
        _hasPicture = false;
        _pacer?.WaitForFrame();
        _input.Gather();
        _input.Fill(into);
        var hasFocus = Rl.IsWindowFocused() && !Rl.IsWindowMinimized();
        if (hasFocus != _hasFocus) FocusChanged?.Invoke(_hasFocus = hasFocus);
        return !_input.IsClosed;
    }

    public void BeginFrame() => _graphics.BeginFrame(Width, Height);

    public void EndFrame() => _hasPicture = !Rl.IsWindowMinimized();

    public bool Open(Uri address) => SystemPrograms.Open(address);

    /// <summary>The picture that the system shows for the program: pixels as a texture gives them back.</summary>
    public void SetIcon(int width, int height, ReadOnlySpan<byte> pixels)
    {
        // The system wants colours that are not multiplied by their opacity.
        var plain = new byte[pixels.Length];
        for (var i = 0; i < pixels.Length; i += 4)
        {
            var opacity = plain[i + 3] = pixels[i + 3];
            for (var c = i; c < i + 3 && opacity > 0; c++) plain[c] = (byte)Math.Min(255, pixels[c] * 255 / opacity);
        }
        fixed (byte* first = plain)
            Rl.SetWindowIcon(new Raylib_cs.Image { Data = first, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 });
    }

    /// <summary>Writes the last drawn frame to a PNG file. Call it between two frames.</summary>
    public void SaveScreenshot(string path)
    {
        using var picture = _graphics.Capture(new PixelRect(0, 0, Width, Height));
        PngFile.Write(path, _graphics, picture);
    }

    static void Place((int Width, int Height)? size)
    {
        var monitor = Rl.GetCurrentMonitor();
        int screenWidth = Rl.GetMonitorWidth(monitor), screenHeight = Rl.GetMonitorHeight(monitor);
        var free = screenHeight - (int)(BarsHeight * (OperatingSystem.IsMacOS() ? 1 : Rl.GetWindowScaleDPI().Y));
        var (width, height) = size ?? (Math.Min(screenWidth, free / 2), Math.Min(free, screenWidth * 2));
        Rl.SetWindowSize(width, height);
        var corner = Rl.GetMonitorPosition(monitor);
        Rl.SetWindowPosition((int)corner.X + Math.Max(0, (screenWidth - width) / 2), (int)corner.Y + Math.Max(0, (screenHeight - height) / 2));
    }

    public void Dispose()
    {
        _sound?.Dispose();
        _graphics.Dispose();
        Rl.CloseWindow();
    }
}
