using Tarnmere.Engine.Text;

namespace Tarnmere.Game.UI.Widgets;

/// <summary>
/// A text with small pictures in its lines: "[img0]" stands for its first child, "[img1]" for the second. Its lines break only at
/// explicit line breaks, so that a picture stays beside its word.
/// </summary>
public sealed class EmojiText : PictureLabel
{
    const char Space = ' ', UnbrokenSpace = '\u00A0';

    public void SetText(string txt) => Text = txt;

    protected override string Prepare(string text) => base.Prepare(text).Replace(Space, UnbrokenSpace);
}
