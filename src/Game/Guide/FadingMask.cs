using Tarnmere.Game.UI;

namespace Tarnmere.Game.Guide;

/// <summary>
/// The darkness that a guide mask leaves behind when it closes at once. It takes no clicks and fades. While a window is on its way it waits for the
/// dimming of that one, so that the screen does not flash in between.
/// </summary>
sealed class FadingMask : HoleMask
{
    const float FadeSeconds = 0.3f;

    /// <summary>Fits round buttons and cards.</summary>
    const float SpotRadius = 48;

    BaseWindow? _window;
    Tween? _fade;

    /// <summary>Seconds for which it stays as dark as it is.</summary>
    public float Delay;

    public FadingMask() => TakesPointer = false;

    /// <summary>What is still bright; of no size when nothing is.</summary>
    public Rect Lit => HoleArea ?? default;

    /// <summary>No window has opened above it.</summary>
    public bool IsOnTop => UIManager.Inst.CurWnd == _window;

    /// <summary>Covers everything that is open now, but no window that opens later.</summary>
    /// <param name="control">Stays in a spot of light, until it goes. Null when the mask has a hole, or nothing that was bright.</param>
    public static FadingMask Replace(HoleMask mask, Node? control)
    {
        var ui = UIManager.Inst;
        var copy = new Node("fading mask", ui.CurWnd?.Node.Parent ?? ui.MiddleLayer).FillParent().Add<FadingMask>();
        (copy.Color, copy.CornerRadius, copy._window) = (mask.Color, control == null ? mask.CornerRadius : SpotRadius, ui.CurWnd);
        copy.Hole = control ?? new Node("hole", copy.Node) { Position = mask.Hole!.Position, Size = mask.Hole.Size };
        return copy;
    }

    protected override void OnAnimate()
    {
        var ui = UIManager.Inst;
        Delay -= Time.Delta;
        if (_fade != null || Delay > 0 || ui.IsLoadingWnd || !IsOnTop && ui.CurWnd is { IsDimming: false }) return;
        _fade = this.FadeTo(0, FadeSeconds).Ease(Ease.Linear).Then(Node.Destroy);
    }
}
