using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Text;

namespace Tarnmere.ContentBuilder.Readers;

/// <summary>Reads "fonts.tsv": fonts come from packages, and a line in the list stands for each file.</summary>
internal sealed class FontReader : ISourceReader
{
    public bool Takes(SourceFile file) => file.Name == "fonts.tsv";

    public void Read(IReadOnlyList<SourceFile> files, Product product)
    {
        foreach (var file in files)
            product.Faults.Catch(file, 1, () =>
            {
                foreach (var row in SourceTable.Read(file, ["address", "package", "file"]).Rows)
                    product.Faults.Catch(file, row.Line, () =>
                    {
                        var path = product.Packages.Find(row["package"], row["file"])
                            ?? throw new ContentFault(0, $"the package \"{row["package"]}\" has no file \"{row["file"]}\".");
                        // Opened once, so that a damaged file is reported here and not when a glyph is needed.
                        var font = new Typeface(row["address"], path);
                        font.GlyphOf('0');
                        font.Close();
                        product.FontFiles.TryAdd(row["address"], path);
                        product.Add(new ContentItem(row["address"], "font", file, row.Line), File.ReadAllBytes(path));
                    });
            });
    }
}
