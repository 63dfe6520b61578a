using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Home;

/// <summary>Presents something new under a lock. A tap breaks the lock, and the thing jumps to where the player will find it.</summary>
public abstract class UnlockWnd : BaseWindow
{
    protected const float JumpTime = 0.48f, JumpHeight = 330, FadeTime = 0.4f;

    public Button unlockBtn = null!;
    protected Image bg = null!;
    protected Group panel = null!;
    protected Node fishBowlItem = null!;
    RigView skeleton = null!, paopaoObj = null!;
    Node efflight = null!;

    protected int id;
    protected Vector2 destPos;
    bool isClicked;

    public override bool NeedQueue => true;

    /// <summary>Seconds from the tap until the lock is heard breaking, and until the jump.</summary>
    protected abstract (float Sound, float Jump) Delays { get; }

    protected override void OnInit() => Own(unlockBtn.Clicked.Listen(ShowUnlock));

    protected internal override void OnAppear()
    {
        base.OnAppear();
        // A click anywhere unlocks. The window opens under a tapping finger, which would do that before the player has seen what is new.
        Pointer.IgnoreTapping();
    }

    protected void ShowUnlock()
    {
        if (!IsOpen || isClicked) return;
        isClicked = true;
        skeleton.Play("break");
        Node.Sequence()
            .CallAt(Delays.Sound, static () => SoundManager.Inst.PlaySound(ConstData.kLockBreak))
            .Insert(0.4f, efflight.ScaleTo(0, 0.4f).Ease(Ease.OutSine))
            .CallAt(Delays.Jump, Jump)
            .CallAt(Delays.Jump + ClickThroughTime, LetClicksThrough)
            // Whoever taps through a row of these windows would use a generator that lies under the finger.
            .CallAt(Delays.Jump + ClickThroughTime, Pointer.IgnoreTapping);
    }

    /// <summary>Moves <see cref="fishBowlItem"/> to <see cref="destPos"/> and ends with <see cref="Land"/>.</summary>
    protected abstract void Jump();

    /// <summary>Lets the home button that receives the thing react.</summary>
    protected abstract void PopButton(HomeWnd home);

    protected void Land()
    {
        fishBowlItem.Scale = Vector2.Zero;
        if (HomeWnd.Current is { } home) PopButton(home);
        paopaoObj.Node.WorldPosition = destPos;
        paopaoObj.Play("active", ended: () => UIManager.Inst.CloseWnd(Type));
    }
}
