using System.Collections.Concurrent;
using System.Reflection;
using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Scene;

namespace Tarnmere.ContentBuilder.Checks;

/// <summary>
/// Fields that a layout has to fill: those of the game's classes that are declared to hold something ("= null!") and are
/// empty in a new object.
/// </summary>
internal static class RequiredFields
{
    static readonly ConcurrentDictionary<Type, IReadOnlyList<Member>> Known = [];

    /// <exception cref="ContentFault">The class cannot be instantiated.</exception>
    public static IReadOnlyList<Member> Of(Type type) => Known.GetOrAdd(type, static type =>
    {
        var declared = Members.Of(type).All.Where(static m => CanBeFilled(m.EntryType ?? m.Type) && IsNeverNull(m.Info)).ToArray();
        if (declared.Length == 0) return declared;
        try
        {
            var fresh = Activator.CreateInstance(type, nonPublic: true)!;
            return [.. declared.Where(m => m.Get(fresh) == null)];
        }
        catch (Exception failure)
        {
            throw new ContentFault(0, $"{type.Name} cannot be made: {(failure.InnerException ?? failure).Message}");
        }
    });

    static bool CanBeFilled(Type type) =>
        type == typeof(Node) || type == typeof(Template) || type == typeof(string) || type.IsSubclassOf(typeof(Component)) ||
        AssetLoaders.All.Any(l => type.IsAssignableFrom(l.Makes) && type != typeof(object));

    static bool IsNeverNull(MemberInfo member)
    {
        if (member.DeclaringType!.Assembly == typeof(Node).Assembly) return false;
        var context = new NullabilityInfoContext();
        var info = member is PropertyInfo property ? context.Create(property) : context.Create((FieldInfo)member);
        return info.ReadState == NullabilityState.NotNull;
    }
}
