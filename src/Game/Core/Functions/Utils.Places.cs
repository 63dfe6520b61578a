using Tarnmere.Engine.Text;

namespace Tarnmere.Game.Core;

// Setters for one coordinate of a position or size.
public static partial class Utils
{
    public static void SetLocalPosX(Node node, float x) => node.Position = node.Position with { X = x };
    public static void SetLocalPosY(Node node, float y) => node.Position = node.Position with { Y = y };
    public static void SetSizeDeltaX(Node node, float width) => node.SizeDelta = node.SizeDelta with { X = width };
    public static void SetSizeDeltaY(Node node, float height) => node.SizeDelta = node.SizeDelta with { Y = height };
    public static void SetAnchorPosX(Node node, float x) => node.AnchoredPosition = node.AnchoredPosition with { X = x };
    public static void SetAnchorPosY(Node node, float y) => node.AnchoredPosition = node.AnchoredPosition with { Y = y };

    /// <summary>Moves the pivot and leaves the picture where it is.</summary>
    public static void SetPivot(Node? node, float x, float y) => node?.MovePivot(new Vector2(x, y));

    /// <summary>Sets a text that has no key. The characters "\n" of a table are a line break.</summary>
    public static void SetText(Label? label, string text)
    {
        if (label != null) label.Text = text;
    }

    /// <summary>Returns null for a destroyed node.</summary>
    public static T? AddOrGetComponent<T>(Node? node) where T : Component, new() => node is { Exists: true } ? node.GetOrAdd<T>() : null;
}
