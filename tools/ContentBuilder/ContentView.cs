namespace Tarnmere.ContentBuilder;

/// <summary>What the checks see: every address, every source, and a place for what they find.</summary>
public sealed class ContentView(IReadOnlyDictionary<string, ContentItem> items, IReadOnlyList<SourceFile> sources, Faults faults)
{
    /// <summary>Everything that can be loaded, by address.</summary>
    public IReadOnlyDictionary<string, ContentItem> Items => items;

    public IReadOnlyList<SourceFile> Sources => sources;

    public bool Has(string address) => items.ContainsKey(address);

    public IEnumerable<ContentItem> OfKind(string kind) => items.Values.Where(i => i.Kind == kind);

    /// <summary>Notes a fault in a source file; the build goes on looking and fails at its end.</summary>
    public void Fault(SourceFile source, int line, string message) => faults.Add(source, line, message);
}
