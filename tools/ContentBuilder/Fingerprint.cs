using System.Globalization;
using System.Text;
using Tarnmere.Engine;
using Tarnmere.Engine.Assets;

namespace Tarnmere.ContentBuilder;

/// <summary>
/// Checks quickly whether anything that decides the content has changed since the last run: sources by size and time,
/// the packages, and the programs that read and check them.
/// </summary>
internal static class Fingerprint
{
    public static string Of(IReadOnlyList<SourceFile> sources, Packages packages)
    {
        var text = new StringBuilder(packages.Version);
        foreach (var type in (ReadOnlySpan<Type>)[typeof(Fingerprint), typeof(Host), typeof(Game.App.Game)])
            text.Append(' ').Append(type.Module.ModuleVersionId);
        foreach (var source in sources)
            text.Append(CultureInfo.InvariantCulture, $"\n{source.Info.FullName}\t{source.Info.Length}\t{source.Info.LastWriteTimeUtc.Ticks}");
        return ContentHash.Of(text.ToString());
    }
}
