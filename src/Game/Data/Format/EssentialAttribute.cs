namespace Tarnmere.Game.Data.Format;

/// <summary>A save file without a value for this member is damaged. Elsewhere an empty collection takes the place of a missing one.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class EssentialAttribute : Attribute;
