using Tarnmere.Engine.Text;

namespace Tarnmere.Game.Tests.UI;

/// <summary>Every text can be read: none is missing, and none lies under a text or button that belongs to another state of the same thing.</summary>
static class TextCheck
{
    /// <summary>How much of a text may be covered.</summary>
    const float Allowed = 0.2f;

    /// <summary>A single present has no number, the last level of the fossil hunt no aim, and a bubble game no score before it starts.</summary>
    static readonly string[] MayBeEmpty = ["mRewards/num", "mBar/mExpText", "mTopAnchor/image/mScoreText", "mTopAnchor/image/mTimeText"];

    public static IEnumerable<string> FaultsIn(Node root)
    {
        var seen = new List<Seen>();
        Collect(root, Screen, 1, seen);
        for (var i = 0; i < seen.Count; i++)
        {
            if (seen[i] is not { Text: { } text } below) continue;
            if (text == "")
            {
                if (!MayBeEmpty.Any(below.Node.Path.EndsWith)) yield return $"Nothing stands in {below.Node.Path}.";
                continue;
            }
            var above = seen.Skip(i + 1).Where(other => other.Text != text && other.Hides(below)).ToList();
            // A panel that opens over others may cover what it likes.
            if (above.Count > 0 && above.TrueForAll(other => BelongTogether(below.Node, other.Node)))
                yield return $"\"{text}\" lies under {(above[0].Text is { } other ? $"\"{other}\"" : above[0].Node.Path)}.";
        }
    }

    /// <summary>Whether both are parts of something small, such as a cell of a list.</summary>
    static bool BelongTogether(Node one, Node other)
    {
        var whole = one.Parent!;
        while (whole != other && !other.IsDescendantOf(whole)) whole = whole.Parent!;
        return SizeOf(whole.Rect.Transform(whole.World)) < SizeOf(Screen) / 6;
    }

    static Rect Screen => new(Host.Current.Canvas.WindowSize / -2, Host.Current.Canvas.WindowSize);

    static float SizeOf(Rect area) => area.Width * area.Height;

    static void Collect(Node node, Rect clip, float opacity, List<Seen> into)
    {
        opacity *= node.Get<Group>()?.Opacity ?? 1;
        if (!node.InScene || opacity < 0.5f) return;
        var label = node.Get<Label>();
        // An empty text may have no width.
        if (label is { Text: "", Color.A: > 0 } && clip.Contains(node.WorldPosition)) into.Add(new Seen(node, default, ""));
        else if (Shared((label == null ? node.Rect : InkOf(label)).Transform(node.World), clip) is { } area)
        {
            if (label is { Color.A: > 0 }) into.Add(new Seen(node, area, label.Text));
            else if (node.Get<Button>() != null && node.Get<Image>() != null) into.Add(new Seen(node, area, null));
        }
        if (node.Get<ClipArea>() != null)
        {
            if (Shared(node.Rect.Transform(node.World), clip) is not { } inside) return;
            clip = inside;
        }
        foreach (var child in node.Children) Collect(child, clip, opacity, into);
    }

    static Rect InkOf(Label label)
    {
        var ink = default(Rect?);
        for (var i = 0; i < label.Text.Length; i++)
        {
            var letter = label.CharacterBounds(i);
            if (letter.Width <= 0) continue;
            var corner = Vector2.Min(letter.Min, ink?.Min ?? letter.Min);
            ink = new Rect(corner, Vector2.Max(letter.Max, ink?.Max ?? letter.Max) - corner);
        }
        return ink ?? default;
    }

    static Rect? Shared(Rect one, Rect other)
    {
        var (corner, end) = (Vector2.Max(one.Min, other.Min), Vector2.Min(one.Max, other.Max));
        return end.X > corner.X && end.Y > corner.Y ? new Rect(corner, end - corner) : null;
    }

    /// <param name="Text">Null for a button.</param>
    sealed record Seen(Node Node, Rect Area, string? Text)
    {
        public bool Hides(Seen below) => Shared(Area, below.Area) is { } shared
            && SizeOf(shared) > Allowed * Math.Min(SizeOf(below.Area), Text == null ? float.MaxValue : SizeOf(Area));
    }
}
