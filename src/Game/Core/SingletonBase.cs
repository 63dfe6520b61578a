namespace Tarnmere.Game.Core;

/// <summary>A <see cref="Singleton{T}"/> that can report whether it has been created.</summary>
public class SingletonBase<T> where T : SingletonBase<T>, new()
{
    static readonly Holder<T> Instance = new(static () => new T());

    public static T Inst => Instance.Value;

    public static bool IsSingletonEmpty => !Instance.HasValue;
}
