namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>A picture before it is drawn.</summary>
/// <param name="Key">Names everything that decides how it looks, so that an unchanged picture is not drawn again.</param>
internal sealed record PictureSource(string Address, SourceFile File, int Line, string Key, Func<Picture> Draw);
