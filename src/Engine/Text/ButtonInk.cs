using Tarnmere.Engine.Interface;

namespace Tarnmere.Engine.Text;

/// <summary>Gives the label beside it another outline while the button around it is not available.</summary>
public sealed class ButtonInk : Component, IShowsAvailability
{
    Color? _usual;

    public Color Unavailable { get; set; }

    public void ShowAvailable(bool isAvailable)
    {
        if (Node.Get<Label>() is not { } label || isAvailable == (_usual == null)) return;
        (_usual, label.OutlineColor) = isAvailable ? (default(Color?), _usual!.Value) : (label.OutlineColor, Unavailable);
    }
}
