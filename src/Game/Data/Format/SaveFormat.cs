namespace Tarnmere.Game.Data.Format;

/// <summary>
/// The format of the save files, which is a published one (MS-NRBF): other programs can read them. A file holds one object
/// of a class marked [Serializable], and all that hangs on it.
/// </summary>
public static class SaveFormat
{
    static readonly Holder<GraphWriter> Writer = new(static () => new GraphWriter());

    /// <summary>The file of an object. It is valid until the next one is written.</summary>
    public static ReadOnlySpan<byte> Write(object root) => Writer.Value.Write(root);

    /// <exception cref="Exception">The file is damaged, or no such object is in it. Nothing has been changed.</exception>
    public static T Read<T>(ReadOnlyMemory<byte> file) where T : class
    {
        var (records, root) = RecordReader.Read(file);
        return new GraphBuilder(records).BuildRoot<T>(root);
    }
}
