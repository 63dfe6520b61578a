using Tarnmere.Engine.Text;

namespace Tarnmere.Game.Core;

// Setters for one coordinate of a position or size.
public static partial class Utils
{
    public static void SetLocalPosX(Node node, float x) => node.Position = node.Position with { X = x };
    public static void SetAnchorPosX(Node node, float x) => node.AnchoredPosition = node.AnchoredPosition with { X = x };
    public static void SetAnchorPosY(Node node, float y) => node.AnchoredPosition = node.AnchoredPosition with { Y = y };

    /// <summary>Sets a text that has no key. The characters "\n" of a table are a line break.</summary>
    public static void SetText(Label? label, string text)
    {
        if (label != null) label.Text = text;
    }
}
