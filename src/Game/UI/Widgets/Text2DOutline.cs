using Tarnmere.Engine.Text;

namespace Tarnmere.Game.UI.Widgets;

/// <summary>Gives the label on its node an outline and an optional vertical gradient.</summary>
public sealed class Text2DOutline : Component
{
    Label? _label;
    Color _plainColor;

    public Color OutlineColor { get; set => Change(ref field, value); } = Color.White;

    /// <summary>How much of the outline is seen around the letters, in canvas units.</summary>
    public float OutlineWidth { get; set => Change(ref field, value); }

    /// <summary>Whether the letters use the <see cref="TextGradient"/> instead of their own colour.</summary>
    public bool BUseTextGradient { get; set => Change(ref field, value); }

    /// <summary>Two or three colours from the top down.</summary>
    public List<Color> TextGradient { get; set => Change(ref field, value); } = [];

    protected override void OnCreate()
    {
        _label = Node.Get<Label>();
        if (_label == null) Log.Warning($"{Node.Path}: there is no text to outline.");
        else _plainColor = _label.Color;
        Refresh();
    }

    void Change<T>(ref T field, T value)
    {
        field = value;
        Refresh();
    }

    void Refresh()
    {
        if (_label == null) return;
        _label.OutlineColor = OutlineColor;
        // The pen follows the edge of the letters, which cover half of its width.
        _label.OutlineWidth = OutlineWidth * 2;
        var isGradient = BUseTextGradient && TextGradient.Count > 1;
        // Keeps the label's opacity: its owner may be fading it.
        _label.Color = (isGradient ? TextGradient[0] : _plainColor).WithAlpha(_label.Color.A);
        _label.MiddleColor = isGradient && TextGradient.Count > 2 ? TextGradient[1] : Color.Clear;
        _label.BottomColor = isGradient ? TextGradient[^1] : Color.Clear;
    }
}
