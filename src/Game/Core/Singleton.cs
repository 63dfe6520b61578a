namespace Tarnmere.Game.Core;

/// <summary>Base of a plain singleton, created on first use.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static readonly Holder<T> Instance = new(static () => new T());

    public static T S => Instance.Value;
}
