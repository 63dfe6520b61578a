namespace Tarnmere.Engine.Text;

/// <summary>A finished line of text on a page, shared by all labels that show the same one.</summary>
internal sealed class TextPicture
{
    /// <summary>
    /// Half a pixel of its empty edge is not drawn: stretched or between two pixels it would be mixed with what lies beside it on the page.
    /// </summary>
    public const float Edge = 0.5f;

    public TextPicture() => Place = new LinkedListNode<TextPicture>(this);

    public ulong Key;

    /// <summary>Null for a line without anything to see.</summary>
    public TextPage? Page;
    public PixelRect Area;

    /// <summary>What is drawn of it, in pixels.</summary>
    public Vector2 Size => new Vector2(Area.Width, Area.Height) - new Vector2(2 * Edge);

    /// <summary>Where its upper left corner lies from the beginning of the baseline, in pixels, y down.</summary>
    public Vector2 Offset;
    public Vector4 Uv;

    public int Users;

    /// <summary>Its node in the list of unused pictures.</summary>
    public readonly LinkedListNode<TextPicture> Place;
}
