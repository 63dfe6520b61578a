using Tarnmere.Engine.Sound;

namespace Tarnmere.ContentBuilder.Readers;

/// <summary>Sounds. Effects have one channel and are kept in memory; music has two and is streamed.</summary>
internal sealed class SoundReader : ISourceReader
{
    public bool Takes(SourceFile file) => file.Ending == ".ogg";

    public void Read(IReadOnlyList<SourceFile> files, Product product) =>
        Parallel.ForEach(files, file => product.Faults.Catch(file, 0, () =>
        {
            var sound = SoundFile.Open(file.Address, file.Info.FullName);
            product.Add(new ContentItem(file.Address, sound.Channels == 1 ? "sound" : "music", file, 0), file.Bytes);
        }));
}
