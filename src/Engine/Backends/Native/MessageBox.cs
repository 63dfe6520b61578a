using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>The system's own dialog, for what must be said when the game has no window.</summary>
public static unsafe class MessageBox
{
    /// <summary>
    /// Blocks until the dialog is closed. Returns false at once where none can be shown. Without SDL the text opens in the system's editor instead.
    /// </summary>
    public static bool Show(string title, string text)
    {
        if (!NativeLibrary.TryLoad("SDL3", typeof(MessageBox).Assembly, searchPath: null, out _)) return SystemPrograms.Show(title, text);
        // On Windows a dialog without an owner can open behind the game that is running already.
        var owner = OperatingSystem.IsWindows() && SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO)
            ? SDL_CreateWindow(title, 1, 1, SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_ALWAYS_ON_TOP) : null;
        var isShown = SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_WARNING, title, text, owner);
        if (owner != null) SDL_DestroyWindow(owner);
        return isShown;
    }
}
