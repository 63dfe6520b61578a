using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Guide;

// The building blocks of all guides: a hole over a target, or a button lifted above the mask.
public sealed partial class GuideManager
{
    /// <summary>How far the centre of a dragged item stays inside the hole.</summary>
    const float DragMargin = 35;

    Tween? _pendingStep;
    LiftedControl? _lifted;

    /// <summary>Shows a step in place of the last one. It stays until the next step, or until the overlay is closed.</summary>
    public void Show(GuideStep step)
    {
        ResetUI();
        var mask = MGuideMask;
        if (step is { Target: { } left, SecondTarget: { } right }) SetGuideMaskWithTwoRT(left, right);
        else if (step.Target != null) mask.SetHole(CenterOf(step.Target), step.Target.BoundsIn(mask.Node).Size * step.HoleScale);
        mask.DoShow(raycast: step.OnTap != null, step.Dims);

        if (step.Target != null && step.Gesture != GuideGesture.None)
            mask.ShowFinger(step.Gesture == GuideGesture.Drag, CenterOf(step.Target), CenterOf(step.SecondTarget ?? step.Target), step.FingerOffset);
        if (step.Dialog > 0) ShowGuideDialog(step.Dialog, new Vector2(0, step.DialogY), step.ShowsContinue);
        if (step.OnTap is not { } onTap) return;
        _pendingStep = Node.After(step.TapDelay, () => mask.AddClickListener(() =>
        {
            mask.ClearBtnListener();
            onTap();
        }));
    }

    /// <summary>The centre of a target in the mask's space.</summary>
    public Vector2 CenterOf(Node target) => target.CenterIn(MGuideMask.Node);

    /// <summary>Places the hole over two targets of the same size.</summary>
    public void SetGuideMaskWithTwoRT(Node left, Node right)
    {
        var (first, second) = (left.BoundsIn(MGuideMask.Node), right.BoundsIn(MGuideMask.Node));
        MGuideMask.SetHole((first.Center + second.Center) / 2, Vector2.Abs(second.Center - first.Center) + first.Size * new Vector2(0.95f, 0.9f));
    }

    /// <summary>Clamps the position of a dragged item into the hole.</summary>
    /// <param name="point">In the space of <paramref name="root"/>, like the result.</param>
    public Vector2 FilterInTargetRT(Node root, Vector2 point)
    {
        var hole = MGuideMask._target.BoundsIn(root);
        return new Vector2(Inside(point.X, hole.Left, hole.Right), Inside(point.Y, hole.Bottom, hole.Top));

        // Not Math.Clamp: the hole may be narrower than both margins.
        static float Inside(float value, float min, float max) => value > max - DragMargin ? max - DragMargin : Math.Max(value, min + DragMargin);
    }

    /// <summary>Dims the screen and lifts one control above the mask, so that nothing else can be clicked.</summary>
    /// <param name="btn">Its click puts the control back; null when the caller ends the step itself.</param>
    /// <param name="dialogIndex">A row of the dialog table; 0 or less for none.</param>
    /// <param name="callback">Called after the button's own action. It has to close the overlay or show the next step.</param>
    /// <param name="delayTime">Seconds for which the screen stays bright, though it takes no clicks.</param>
    /// <param name="rotation">Of the finger, see <see cref="GuideMask.ShowFinger(bool, Vector2, Vector2, Vector2, Vector3)"/>.</param>
    public void GuideClickBtn(
        Node control, Button? btn, int dialogIndex = 0, Action? callback = null, bool showFinger = true, float dialogPosY = 0,
        Vector2 offset = default, float delayTime = 0, Vector3 rotation = default)
    {
        var lifted = BeginLift(control, btn, callback, fadeSeconds: 0.3f);
        var mask = MGuideMask;
        mask.DoShow(raycast: false, showDark: false);
        _pendingStep = Node.Sequence()
            .Interval(Math.Max(0, delayTime))
            .Call(() => mask.DoShow(raycast: false, showDark: true))
            .Interval(0.5f)
            .Call(() =>
            {
                if (!lifted.Lift()) return;
                if (showFinger) mask.ShowFinger(isDrag: false, CenterOf(control), default, offset, rotation);
                if (dialogIndex > 0) OpenDialog(dialogIndex, new Vector2(0, dialogPosY));
            });
    }

    /// <summary>Like <see cref="GuideClickBtn"/>, but a click anywhere ends the hint too.</summary>
    /// <param name="dialogPosY">How far the bubble moves up from where it stands.</param>
    public void WeakGuideClickBtn(Node control, Button? btn, int dialogIndex = 0, Action? callback = null, float dialogPosY = 0, bool showFinger = true)
    {
        var lifted = BeginLift(control, btn, callback, fadeSeconds: 0.2f);
        var mask = MGuideMask;
        mask.AddClickListener(lifted.OnClick);
        mask.DoShow(raycast: true, showDark: true);
        if (!lifted.Lift()) return;
        _pendingStep = Node.After(0.6f, () =>
        {
            if (showFinger) mask.ShowFinger(isDrag: false, CenterOf(control));
            if (dialogIndex > 0) OpenDialog(dialogIndex, MDialog.Node.Position + new Vector2(0, dialogPosY));
        });
    }

    LiftedControl BeginLift(Node control, Button? btn, Action? callback, float fadeSeconds)
    {
        ResetUI();
        _lifted = new LiftedControl(control, btn, OnClick, OnLost);
        return new Node("lifted", MGuideMask.Node) { SiblingIndex = 0 }.Add(_lifted);

        void OnClick(LiftedControl lifted)
        {
            // The button's own action may have closed the overlay already, or begun another step.
            if (_lifted == lifted)
            {
                StopSteps();
                HideDialog();
                // Without a callback nobody else would close it.
                MGuideMask.DoHide(fadeSeconds, Close: callback == null);
            }
            callback?.Invoke();
        }

        // Nothing is left to click, so the mask must not stay. The guide starts again at its next trigger.
        void OnLost()
        {
            mCurOnceGuide = OnceGuideFlag.None;
            CloseWeakGuide();
        }
    }
}
