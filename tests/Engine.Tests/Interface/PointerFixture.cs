namespace Tarnmere.Engine.Tests.Interface;

/// <summary>Moves the pointer in canvas units, a frame for each step, and records what handlers received.</summary>
public abstract class PointerFixture : EngineFixture
{
    protected List<string> Heard { get; } = [];

    protected string Take()
    {
        var heard = string.Join(", ", Heard);
        Heard.Clear();
        return heard;
    }

    protected void MoveTo(float x, float y)
    {
        Backend.Pointer = Host.Canvas.ToPixels(new Vector2(x, y));
        Frame();
    }

    protected void Press(float x, float y)
    {
        Backend.IsPressed = true;
        MoveTo(x, y);
    }

    protected void Release()
    {
        Backend.IsPressed = false;
        Frame();
    }

    protected void Click(float x, float y)
    {
        Press(x, y);
        Release();
    }

    /// <summary>A square that can be hit, with what was asked for on it.</summary>
    protected static Node Square(string name, Node parent, float x, float y, float size, params Component[] components)
    {
        var node = new Node(name) { Size = new Vector2(size) };
        node.Add(new TouchArea());
        foreach (var component in components) node.Add(component);
        node.SetParent(parent, keepPlace: false);
        node.Position = new Vector2(x, y);
        return node;
    }

    protected class Presses(List<string> heard) : Component, IPointerDown, IPointerUp, IClick
    {
        public void OnPointerDown(PointerEvent e) => heard.Add($"{Node.Name} down");
        public void OnPointerUp(PointerEvent e) => heard.Add($"{Node.Name} {(e.IsCancelled ? "cancel" : "up")}");
        public void OnClick(PointerEvent e) => heard.Add($"{Node.Name} click");
    }

    protected class Drags(List<string> heard) : Component, IDrag
    {
        public bool Wants = true;
        public bool TakesDrag(PointerEvent e) => Wants;
        public void OnDragBegin(PointerEvent e) => heard.Add($"{Node.Name} begin");
        public void OnDrag(PointerEvent e) => heard.Add($"{Node.Name} drag");
        public void OnDragEnd(PointerEvent e) => heard.Add($"{Node.Name} {(e.IsCancelled ? "drop back" : "end")}");
    }
}
