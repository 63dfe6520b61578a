using Tarnmere.Engine.Assets;

namespace Tarnmere.ContentBuilder.Readers;

/// <summary>
/// Two lists at the top of the sources. "same.tsv" gives content a second address. "waiting.tsv" names what other content
/// refers to already, but what only a later part of the game brings.
/// </summary>
internal sealed class ListReader : ISourceReader
{
    const string Same = "same.tsv", Waiting = "waiting.tsv";

    public bool Takes(SourceFile file) => file.Path is Same or Waiting;

    public void Read(IReadOnlyList<SourceFile> files, Product product)
    {
        foreach (var file in files)
            product.Faults.Catch(file, 1, () =>
            {
                if (file.Path == Waiting)
                    foreach (var row in SourceTable.Read(file, ["address", "waits for"]).Rows)
                        product.Waiting.Add(new WaitingAddress(row["address"], file, row.Line));
                else
                    foreach (var row in SourceTable.Read(file, ["address", "same as"]).Rows)
                        product.Faults.Catch(file, row.Line, () =>
                        {
                            if (row["address"].EndsWith('/') != row["same as"].EndsWith('/')) throw new ContentFault(0, "a folder can only be the same as a folder.");
                            product.Shared.Add(new SharedAddress(row["same as"], row["address"], file, row.Line));
                        });
            });
    }
}
