namespace Tarnmere.Game.App;

/// <summary>
/// The application root. It outlives every scene and owns the tasks that must too. Its files cover the boot, scene changes, the device and the
/// language.
/// </summary>
public sealed partial class Shell : Component
{
    static readonly Holder<Shell> Instance =
        new(static () => throw new InvalidOperationException("The game has not been started; make a node with a Shell first."));

    public static Shell inst => Instance.Value;

    /// <summary>The fish or decoration that home offers when it opens; -1 for none. Set from the customer line.</summary>
    public int FromMerge2ShopID { get; set; } = -1;

    /// <summary>Disables the home buttons during home's entrance sequence. The home window sets and clears it.</summary>
    public bool LockHomeUI { get; set; } = true;

    protected override void OnCreate() => Instance.Value = this;
}
