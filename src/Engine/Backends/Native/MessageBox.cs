using SDL;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>The system's own dialog, for what must be said when the game has no window.</summary>
public static unsafe class MessageBox
{
    /// <summary>Blocks until the dialog is closed. Returns false at once where none can be shown.</summary>
    public static bool Show(string title, string text) => SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_WARNING, title, text, null);
}
