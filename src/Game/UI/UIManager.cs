namespace Tarnmere.Game.UI;

/// <summary>Opens, stacks and closes windows.</summary>
public sealed partial class UIManager : Component
{
    static readonly Holder<UIManager> Instance = new(static () => throw new InvalidOperationException("The interface has not been built yet; ask UIManager.IsBuilt first."));

    public static UIManager Inst => Instance.Value;

    /// <summary>Whether the interface has been built: not before the entrance scene has begun, nor in tests of bare rules.</summary>
    public static bool IsBuilt => Instance.HasValue;

    protected override void OnCreate() => Instance.Value = this;
}
