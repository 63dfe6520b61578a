namespace Tarnmere.Engine.References;

/// <summary>Marks the name of a skin of a rig that the same class shows. Empty means none.</summary>
/// <param name="rig">The property with the rig.</param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SkinOfAttribute(string rig) : ReferenceAttribute
{
    public string Rig => rig;
}
