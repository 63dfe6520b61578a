namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>A picture before it is drawn.</summary>
/// <param name="Key">The cache key: everything that affects its look, so that an unchanged picture is not drawn again.</param>
internal sealed record PictureSource(string Address, SourceFile File, int Line, string Key, Func<Picture> Draw);
