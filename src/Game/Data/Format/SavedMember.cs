using System.Reflection;

namespace Tarnmere.Game.Data.Format;

/// <summary>A field of a saved class.</summary>
/// <param name="Name">The name in the files.</param>
sealed record SavedMember(string Name, FieldInfo Field)
{
    public bool IsEssential { get; } = Field.IsDefined(typeof(EssentialAttribute));

    /// <summary>The field's type, and whether it may be null anywhere in it.</summary>
    public NullabilityInfo Kind => field ??= new NullabilityInfoContext().Create(Field);
}
