using Tarnmere.Game.UI;

namespace Tarnmere.Game.Guide;

/// <summary>
/// The darkness that a guide mask leaves behind when it closes at once. It takes no clicks and fades. While a window is on its way it waits for the
/// dimming of that one, so that the screen does not flash in between.
/// </summary>
sealed class FadingMask : HoleMask
{
    const float FadeSeconds = 0.3f;

    BaseWindow? _window;
    Tween? _fade;

    public FadingMask() => TakesPointer = false;

    /// <summary>What has stayed bright.</summary>
    public Rect Lit { get; private set; }

    /// <summary>No window has opened above it.</summary>
    public bool IsOnTop => UIManager.Inst.CurWnd == _window;

    /// <summary>Covers everything that is open now, but no window that opens later.</summary>
    /// <param name="lit">What stays bright, in the mask's space.</param>
    /// <param name="isRound">As a spot of light, for what was bright without a hole.</param>
    public static FadingMask Replace(HoleMask mask, Rect lit, bool isRound)
    {
        var ui = UIManager.Inst;
        var copy = new Node("fading mask", ui.CurWnd?.Node.Parent ?? ui.MiddleLayer).FillParent().Add<FadingMask>();
        (copy.Color, copy.CornerRadius, copy.Lit, copy._window) = (mask.Color, isRound ? lit.Width : mask.CornerRadius, lit, ui.CurWnd);
        copy.Hole = new Node("lit", copy.Node) { Position = lit.Center, Size = lit.Size };
        return copy;
    }

    protected override void OnAnimate()
    {
        if (_fade == null && !UIManager.Inst.IsLoadingWnd) _fade = this.FadeTo(0, FadeSeconds).Ease(Ease.Linear).Then(Node.Destroy);
    }
}
