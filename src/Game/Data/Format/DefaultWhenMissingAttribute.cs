namespace Tarnmere.Game.Data.Format;

/// <summary>A null in a save file where an object of this class belongs is read as a new object, not as damage.</summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class DefaultWhenMissingAttribute : Attribute;
