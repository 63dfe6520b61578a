using Tarnmere.Game.Core.Assets;

namespace Tarnmere.Game.Core;

/// <summary>
/// A singleton component: the last one created is the instance. It is not cleared with its
/// scene, so check <see cref="HasSingle"/> before <see cref="Inst"/>.
/// </summary>
public abstract class SingleMono<T> : AssetBehaviour where T : SingleMono<T>
{
    static readonly Holder<T> Instance = new(static () =>
        throw new InvalidOperationException($"No {typeof(T).Name} has been made yet; ask {typeof(T).Name}.HasSingle first."));

    public static T Inst => Instance.Value;

    /// <summary>Whether an instance exists and has not been destroyed.</summary>
    public static bool HasSingle => Instance.HasValue && Inst.Exists;

    protected override void OnCreate() => Instance.Value = (T)this;
}
