namespace Tarnmere.Game.Data.Format;

/// <summary>Reads and writes save files in the published MS-NRBF format. A file holds one object graph of classes marked [Serializable].</summary>
public static class SaveFormat
{
    static readonly Holder<GraphWriter> Writer = new(static () => new GraphWriter());

    /// <summary>Serialises an object graph. The buffer is valid until the next call.</summary>
    public static ReadOnlySpan<byte> Write(object root) => Writer.Value.Write(root);

    /// <exception cref="Exception">The file is damaged, or no such object is in it. Nothing has been changed.</exception>
    public static T Read<T>(ReadOnlyMemory<byte> file) where T : class => new GraphBuilder().BuildRoot<T>(RecordReader.Read(file));

    /// <summary>Whether a newer version of the game has saved this object as a class that this one does not have; see <see cref="NewerObject"/>.</summary>
    public static bool IsOfNewerClass(object value) => NewerObject.TryGet(value, out var newer) && newer.IsOfNewerClass;
}
