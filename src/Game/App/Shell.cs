namespace Tarnmere.Game.App;

/// <summary>
/// The root of the running game. It outlives every scene and runs the tasks that must do so too. Each file of it opens on one
/// subject: the start, the change of scenes, the screen, the language.
/// </summary>
public sealed partial class Shell : Component
{
    static readonly Holder<Shell> Instance =
        new(static () => throw new InvalidOperationException("The game has not been started; make a node with a Shell first."));

    public static Shell inst => Instance.Value;

    /// <summary>The fish or decoration that home offers when it opens; -1 for none. Set from the customer line.</summary>
    public int FromMerge2ShopID { get; set; } = -1;

    /// <summary>While home introduces itself its buttons do nothing. The home window sets and clears it.</summary>
    public bool LockHomeUI { get; set; } = true;

    protected override void OnCreate() => Instance.Value = this;
}
