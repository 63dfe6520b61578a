using System.Globalization;
using System.Text;

namespace Tarnmere.Engine.Text;

/// <summary>
/// A label with pictures among its letters: "[img0]" in its text stands for its first child, "[img1]" for the second.
/// Children that the text does not name are hidden.
/// </summary>
public class PictureLabel : Label
{
    /// <summary>Height of a picture, and width of the gap for it, as a multiple of the font size.</summary>
    public const float PictureSize = 1.2f;

    const string Token = "[img";

    /// <summary>For each gap, in the order of the text: the character that holds it, and the child that stands there.</summary>
    readonly List<(int Character, int Child)> _gaps = [];

    protected override string Prepare(string text)
    {
        _gaps.Clear();
        // Another picture in the same gap leaves the text as it is.
        ArrangeAgain();
        if (!text.Contains(Token, StringComparison.Ordinal)) return text;
        var shown = new StringBuilder(text.Length);
        for (var i = 0; i < text.Length; i++)
        {
            if (!TryReadToken(text, i, out var child, out var end)) shown.Append(text[i]);
            else
            {
                _gaps.Add((shown.Length, child));
                shown.Append(LineRules.Object);
                i = end;
            }
        }
        return shown.ToString();
    }

    protected internal override void OnAnimate() => Arrange();

    protected override void OnArranged()
    {
        for (var i = 0; i < Node.ChildCount; i++)
        {
            var gap = _gaps.FindIndex(g => g.Child == i);
            Node[i].Active = gap >= 0;
            if (gap < 0) continue;
            var place = CharacterBounds(_gaps[gap].Character);
            Node[i].Scale = new Vector2(PictureSize * ShownSize / Math.Max(1, Node[i].Height));
            Node[i].Position += place.Center - Node[i].CenterIn(Node);
        }
    }

    static bool TryReadToken(string text, int start, out int child, out int end)
    {
        (child, end) = (0, start);
        if (!text.AsSpan(start).StartsWith(Token)) return false;
        end = text.IndexOf(']', start);
        return end > 0 && int.TryParse(text.AsSpan()[(start + Token.Length)..end], NumberStyles.None, CultureInfo.InvariantCulture, out child);
    }
}
