using Tarnmere.Game.Core.Assets;

namespace Tarnmere.Game.Core;

/// <summary>
/// A component of which a scene has one: the last one made can be reached from everywhere. It is not forgotten with its
/// scene, so ask <see cref="HasSingle"/> before <see cref="Inst"/>.
/// </summary>
public abstract class SingleMono<T> : AssetBehaviour where T : SingleMono<T>
{
    static readonly Holder<T> Instance = new(static () =>
        throw new InvalidOperationException($"No {typeof(T).Name} has been made yet; ask {typeof(T).Name}.HasSingle first."));

    public static T Inst => Instance.Value;

    /// <summary>Whether there is one that still lives.</summary>
    public static bool HasSingle => Instance.HasValue && Inst.Exists;

    protected override void OnCreate() => Instance.Value = (T)this;
}
