namespace Tarnmere.Engine.Layouts.Plans;

/// <summary>One field that is filled with elements: a node, a component or a template, alone or as a list.</summary>
internal sealed record Binding(int Owner, Member Member, List<Target> Targets)
{
    public void Apply(Copy copy)
    {
        var owner = copy.Components[Owner];
        if (Member.EntryType == null) Member.Set(owner, Targets[0].In(copy));
        else Member.Set(owner, Lists.Make(Member.Type, Targets.Count, i => Targets[i].In(copy)));
    }
}
