namespace Tarnmere.Game.App;

/// <summary>The root of the running game. It outlives every scene and runs the tasks that must do so too.</summary>
public sealed partial class Shell : Component
{
    static readonly Holder<Shell> Instance = new(static () => throw new InvalidOperationException("The game has not been started; make a node with a Shell first."));

    public static Shell inst => Instance.Value;

    protected override void OnCreate() => Instance.Value = this;
}
