namespace Tarnmere.Engine.Layouts.Plans;

/// <summary>A list of its own for every copy.</summary>
internal sealed class ListValue(Type type, IReadOnlyList<Value> entries) : Value
{
    public IReadOnlyList<Value> Entries => entries;
    public override bool IsLate => entries.Any(static e => e.IsLate);
    public override object? Get(Component owner, Copy copy) => Lists.Make(type, entries.Count, i => entries[i].Get(owner, copy));

    public override void CollectAssets(ICollection<AssetValue> into)
    {
        foreach (var entry in entries) entry.CollectAssets(into);
    }
}
