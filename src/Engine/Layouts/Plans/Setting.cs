namespace Tarnmere.Engine.Layouts.Plans;

/// <summary>One value that a layout gives to a component.</summary>
/// <param name="Text">The attribute as it was written; empty for records.</param>
internal sealed record Setting(Member Member, Value Value, string Text, Place Place)
{
    public void Apply(object target, Component owner, Copy copy)
    {
        try
        {
            // A missing asset leaves the property at its default; the store has logged the reason.
            if (Value.Get(owner, copy) is { } value) Member.Set(target, value);
        }
        catch (Exception failure)
        {
            Log.Failure($"{Place.Address}:{Place.Line} ({Member.Name})", failure);
        }
    }
}
