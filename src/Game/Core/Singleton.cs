namespace Tarnmere.Game.Core;

/// <summary>Gives a plain class one instance, made when it is first asked for.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static readonly Holder<T> Instance = new(static () => new T());

    public static T S => Instance.Value;
}
