using Tarnmere.Engine.Skeletons;
using Tarnmere.Engine.Text;

namespace Tarnmere.Game.Guide;

/// <summary>
/// The overlay of all guides: dims the screen except for one hole, filters clicks, and carries the finger and the continue text.
/// Positions are in its own space, whose origin is the centre of the screen. It is inactive between guides.
/// </summary>
public sealed partial class GuideMask : HoleMask
{
    const float ShrinkSeconds = 0.8f, DimDelay = 0.6f, DimSeconds = 0.2f;

    static readonly Holder<GuideMask> Instance = new(static () => throw new InvalidOperationException("Ask UIManager.mGuideMask for the mask."));

    Label mClickToContinue = null!;
    Button mBtn = null!;
    RigView mFinger = null!;
    Tween? targetSeq, _fade;
    Action? _clickListeners;
    bool _wasShown;

    /// <summary>The hole.</summary>
    public Node _target => Hole!;

    /// <summary>The colour while dimmed, and at rest.</summary>
    public Color TargetColor, OriginalColor;

    /// <summary>The colour of the continue text while shown, and while hidden.</summary>
    public Color TipTextColor, TipOriginalTextColor;

    /// <summary>Whether the mask takes clicks inside the hole too. Without a hole it takes all of them anyway.</summary>
    public bool CanClickUnCover { get => TakesHole; set => TakesHole = value; }

    /// <summary>Null until a guide has needed the mask.</summary>
    internal static GuideMask? Loaded => Instance.HasValue && Instance.Value.Exists ? Instance.Value : null;

    public void SetHole(Vector2 center, Vector2 size)
    {
        targetSeq?.Kill();
        (_target.Position, _target.Size) = (center, size);
    }

    /// <summary>Shows the mask while the hole shrinks into place. Until it has, every click lands on the mask.</summary>
    /// <param name="raycast">Whether it goes on taking the clicks inside the hole.</param>
    public void DoShow(bool raycast, bool showDark)
    {
        // A hole that is still shrinking has not reached the size that was meant.
        targetSeq?.Complete();
        Activate();
        _fade?.Kill();
        Color = TargetColor with { A = 0 };
        var size = _target.Size;
        CanClickUnCover = raycast || size != Vector2.Zero;
        if (size != Vector2.Zero)
        {
            _target.Size = Node.Size;
            targetSeq = _target.SizeTo(size, ShrinkSeconds).Ease(Ease.OutSine).Then(() => CanClickUnCover = raycast);
        }
        if (showDark) _fade = this.ColorTo(TargetColor, DimSeconds).Delay(DimDelay);
    }

    /// <summary>Shows the mask with the hole as it is, and fades to a colour if <paramref name="showDark"/>.</summary>
    public void DoShow(bool raycast, bool showDark, Color color, float during)
    {
        Activate();
        CanClickUnCover = raycast;
        _fade?.Kill();
        if (showDark) _fade = this.ColorTo(color, during);
    }

    /// <summary>Shows the mask with hole and colour as they are; clicks pass through the hole at once.</summary>
    public void DoShowImmde()
    {
        targetSeq?.Complete();
        Activate();
        CanClickUnCover = false;
    }

    /// <summary>Removes the listeners and fades to the resting colour.</summary>
    /// <param name="Close">Deactivates the mask afterwards. Otherwise it goes on taking clicks.</param>
    public void DoHide(float during, bool Close)
    {
        Empty();
        if (during > 0) _fade = this.ColorTo(OriginalColor, during).Then(End);
        else End();

        void End()
        {
            Color = OriginalColor;
            if (Close) Node.Active = false;
        }
    }

    /// <summary>Active, invisible and without a hole: takes every click.</summary>
    public void ResetUI()
    {
        Empty();
        Activate();
        Color = OriginalColor;
        SetHole(_target.Position, Vector2.Zero);
    }

    public void AddClickListener(Action callback) => _clickListeners += callback;

    public void ClearBtnListener() => _clickListeners = null;

    public void ShowContinueTip(Vector2 position) => (mClickToContinue.Node.Position, mClickToContinue.Color) = (position, TipTextColor);

    public void HideContinueTip() => mClickToContinue.Color = TipOriginalTextColor;

    protected override void OnCreate()
    {
        Instance.Value = this;
        Own(mBtn.Clicked.Listen(() => _clickListeners?.Invoke()));
    }

    protected override void OnDisable()
    {
        if (!_wasShown) return;
        _wasShown = false;
        HideFinger();
        GuideManager.OnMaskClosed();
    }

    void Activate()
    {
        HideContinueTip();
        Node.Active = _wasShown = true;
        // Windows of the top layer may have opened since the mask was created.
        Node.MoveToLast();
    }

    void Empty()
    {
        _fade?.Kill();
        ClearBtnListener();
        HideContinueTip();
        HideFinger();
    }
}
