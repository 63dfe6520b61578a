using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Skeletons;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Progress;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Home.Gallery;

/// <summary>Announces a new aquarium. A tap breaks its lock and sends it into the home's aquarium button.</summary>
public sealed class NewFishBowlWnd : BaseWindow
{
    const float JumpStart = 0.8f, JumpTime = 0.48f, JumpHeight = 330, FadeTime = 0.4f;

    public Button unlockBtn = null!;
    Image bg = null!, fishBowlImg = null!;
    Group panel = null!, mFront = null!;
    Label fishBowlName = null!;
    RigView skeleton = null!, paopaoObj = null!;
    Node fishBowlItem = null!, efflight = null!, caidaiSkeleton = null!;

    int id;
    Vector2 destPos;
    bool isClicked;

    public override bool NeedQueue => true;

    public override void SetData(object obj)
    {
        if (obj is NewFishBowlWndData data) (id, destPos) = (data.id, data.destPos);
    }

    protected override void OnInit()
    {
        Own(unlockBtn.Clicked.Listen(ShowUnlock));
        AquariumLook.ShowPicture(this, fishBowlImg, id);
        fishBowlName.Key = AquariumLook.NameKeyOf(id);
        mMainCG!.Opacity = 0;
        mMainCG.FadeTo(1, 0.25f);
        Node.After(0.2f, () => caidaiSkeleton.Active = true);
    }

    protected override void OnCloseWnd() => ShowUnlock();

    void ShowUnlock()
    {
        if (!IsOpen || isClicked) return;
        isClicked = true;
        skeleton.Play("break");
        Node.Sequence()
            .CallAt(0.26f, static () => SoundManager.Inst.PlaySound(ConstData.kLockBreak))
            .Insert(0.4f, efflight.ScaleTo(0, 0.4f).Ease(Ease.OutSine))
            .CallAt(JumpStart, Jump);
    }

    void Jump()
    {
        // Measured again: the window may have been resized since it was asked for.
        if (HomeWnd.Current is { HomeUITweenEnd: true } home) destPos = home.mFishTankBtn.Node.WorldPosition;
        Node.Sequence()
            .Append(fishBowlItem.JumpWorldTo(destPos, JumpHeight, JumpTime).Ease(Ease.InSine))
            .Join(fishBowlItem.ScaleTo(0.3f, JumpTime))
            .Join(bg.FadeTo(0, FadeTime))
            .Join(panel.FadeTo(0, FadeTime))
            .Join(mFront.FadeTo(0, FadeTime))
            .Call(Land);
    }

    void Land()
    {
        fishBowlItem.Scale = Vector2.Zero;
        HomeWnd.Current?.ShowFishTankPop();
        paopaoObj.Node.WorldPosition = destPos;
        paopaoObj.Play("active", ended: () => UIManager.Inst.CloseWnd(Type));
    }

    [DataSet("second aquarium")]
    void ShowSample() => SamplePlayer.Open(this, WindowType.NewFishBowlWnd, new NewFishBowlWndData { id = 1002 });
}
