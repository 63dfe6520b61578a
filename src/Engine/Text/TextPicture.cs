namespace Tarnmere.Engine.Text;

/// <summary>A finished line of text on a page, shared by all labels that show the same one.</summary>
internal sealed class TextPicture
{
    public TextPicture() => Place = new LinkedListNode<TextPicture>(this);

    public ulong Key;

    /// <summary>Null for a line without anything to see.</summary>
    public TextPage? Page;
    public PixelRect Area;

    /// <summary>Where its upper left corner lies from the beginning of the baseline, in pixels, y down.</summary>
    public Vector2 Offset;
    public Vector4 Uv;

    public int Users;

    /// <summary>Its node in the list of unused pictures.</summary>
    public readonly LinkedListNode<TextPicture> Place;
}
