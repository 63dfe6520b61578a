namespace Tarnmere.Engine.References;

/// <summary>Marks a text, or a list of them, that is the key of a text in the player's language. Empty means none.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TextKeyAttribute : ReferenceAttribute;
