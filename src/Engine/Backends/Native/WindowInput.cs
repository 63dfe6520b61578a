using Raylib_cs;
using Rl = Raylib_cs.Raylib;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>
/// Gathers what the player does between two frames. A touch arrives as the left button: the system sees to that.
/// </summary>
internal sealed class WindowInput
{
    static readonly Dictionary<KeyboardKey, Key> Keys = new()
    {
        [KeyboardKey.Escape] = Key.Escape, [KeyboardKey.Enter] = Key.Enter, [KeyboardKey.KpEnter] = Key.Enter, [KeyboardKey.Space] = Key.Space,
        [KeyboardKey.Tab] = Key.Tab, [KeyboardKey.Left] = Key.Left, [KeyboardKey.Right] = Key.Right, [KeyboardKey.Up] = Key.Up,
        [KeyboardKey.Down] = Key.Down, [KeyboardKey.F1] = Key.F1, [KeyboardKey.F2] = Key.F2, [KeyboardKey.F3] = Key.F3, [KeyboardKey.F4] = Key.F4,
        [KeyboardKey.F5] = Key.F5, [KeyboardKey.F6] = Key.F6, [KeyboardKey.F7] = Key.F7, [KeyboardKey.F8] = Key.F8, [KeyboardKey.F9] = Key.F9,
        [KeyboardKey.F10] = Key.F10, [KeyboardKey.F11] = Key.F11, [KeyboardKey.F12] = Key.F12,
    };

    // A tap may begin and end between two frames. Each of them then gets one change, where it happened.
    readonly Queue<(bool IsPressed, Vector2 Place)> _changes = new();
    readonly List<Key> _keys = [];
    bool _wasPressed;
    float _wheel;

    public bool IsClosed { get; private set; }

    /// <summary>Takes what has happened since the last call. Cheap; the oftener, the shorter a tap may be.</summary>
    public void Gather()
    {
        Rl.PollInputEvents();
        IsClosed |= Rl.WindowShouldClose();
        _wheel += Rl.GetMouseWheelMove();
        var isPressed = Rl.IsMouseButtonDown(MouseButton.Left);
        if (isPressed != _wasPressed) _changes.Enqueue((isPressed, Pointer));
        _wasPressed = isPressed;
        for (var key = Rl.GetKeyPressed(); key != 0; key = Rl.GetKeyPressed())
            if (Keys.TryGetValue((KeyboardKey)key, out var known)) _keys.Add(known);
    }

    /// <summary>Gives one frame its share.</summary>
    public void Fill(InputState into)
    {
        if (_changes.TryDequeue(out var change)) (into.IsPressed, into.Pointer) = change;
        else into.Pointer = Pointer;
        (into.Wheel, _wheel) = (_wheel, 0);
        into.Keys.Clear();
        into.Keys.AddRange(_keys);
        _keys.Clear();
    }

    /// <summary>Only one system counts the pointer in units larger than the window's pixels.</summary>
    static Vector2 Pointer => OperatingSystem.IsMacOS() ? Rl.GetMousePosition() * Rl.GetWindowScaleDPI() : Rl.GetMousePosition();
}
