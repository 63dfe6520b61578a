using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>
/// The end of a Windows session, at which a program with a window gets no signal. Windows sends a message to the window instead, and may end the
/// program as soon as that is answered. SDL makes no event of it, and its message hook does not see messages that are sent.
/// </summary>
internal static unsafe partial class SessionEnd
{
    const int WindowProcedure = -4;
    const uint EndSession = 0x16;

    static nint _next;
    static Action? _ended;

    /// <param name="ended">Called on the thread that polls the window. The program may be gone once it returns.</param>
    public static void Listen(SDL_Window* window, Action ended)
    {
        if (!OperatingSystem.IsWindows()) return;
        var handle = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);
        if (handle == 0) return;
        _ended = ended;
        _next = SetWindowLong(handle, WindowProcedure, (nint)(delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint>)&OnMessage);
    }

    /// <param name="first">For the end of a session: whether it really ends, or another program has refused.</param>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    static nint OnMessage(nint window, uint message, nint first, nint second)
    {
        try
        {
            if (message == EndSession && first != 0) _ended?.Invoke();
        }
        catch (Exception failure)
        {
            // Nothing may escape into the system, which has no way to hand it on.
            Log.Failure("end of the session", failure);
        }
        return CallWindowProcedure(_next, window, message, first, second);
    }

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLong(nint window, int index, nint value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProcedure(nint procedure, nint window, uint message, nint first, nint second);
}
