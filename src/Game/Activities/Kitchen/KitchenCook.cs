using Tarnmere.Engine.Skeletons;

namespace Tarnmere.Game.Activities.Kitchen;

/// <summary>Barnaby behind the worktop: he passes the time, cheers a roll, and speaks when he is tapped or nothing has happened for a while.</summary>
public sealed class KitchenCook : Component
{
    const float SecondsUntilTalk = 10, TalkSeconds = 3, BubbleSeconds = 0.2f, DuckDepth = 380;

    readonly Queue<string> mTurtleAnim = new();
    RigView mTurtle = null!;
    Button mTurtleBtn = null!;
    Node mTalkBubble = null!;
    Tween? _talking, _ducking;
    float duringTime;

    public bool mIsTalkBubbleShow { get; private set; }

    /// <summary>Whether he may start talking by himself.</summary>
    public Func<bool>? MayTalk { get; set; }

    public void Smile(bool isTriple) => mTurtle.Play(isTriple ? "smile2" : "smile", ended: () => mTurtle.Play("idle", ended: PlayNextIdle));

    /// <summary>Hides behind the worktop while a window shows him, or comes back.</summary>
    public void Duck(bool isDown)
    {
        _ducking?.Kill();
        _ducking = mTurtle.Node.MoveYTo(isDown ? -DuckDepth : 0, 0.3f).Ease(isDown ? Ease.InSine : Ease.OutSine);
    }

    public void HideTalkBubble()
    {
        duringTime = 0;
        if (!mIsTalkBubbleShow) return;
        mIsTalkBubbleShow = false;
        _talking?.Kill();
        _talking = mTalkBubble.ScaleTo(0, BubbleSeconds).Ease(Ease.InBack);
    }

    protected override void OnCreate()
    {
        mTalkBubble.Scale = Vector2.Zero;
        Own(mTurtleBtn.Clicked.Listen(ShowTalkBubble));
        PlayNextIdle();
    }

    protected override void OnUpdate()
    {
        if (MayTalk?.Invoke() != true) return;
        // A press and release within one frame has only just opened the bubble.
        if (Pointer.WentDown && !(mIsTalkBubbleShow && duringTime == 0)) HideTalkBubble();
        else if ((duringTime += Time.Delta) > SecondsUntilTalk) ShowTalkBubble();
    }

    void ShowTalkBubble()
    {
        if (mIsTalkBubbleShow) return;
        (mIsTalkBubbleShow, duringTime) = (true, 0);
        _talking?.Kill();
        _talking = Node.Sequence().Append(mTalkBubble.ScaleTo(1, BubbleSeconds).Ease(Ease.OutBack)).Interval(TalkSeconds).Call(HideTalkBubble);
    }

    void PlayNextIdle()
    {
        if (mTurtleAnim.Count <= 1)
        {
            for (var left = Chance.Range(2, 5); left > 0; left--) mTurtleAnim.Enqueue("idle");
            mTurtleAnim.Enqueue(Chance.Range(0, 2) == 0 ? "idle1" : "idle2");
        }
        mTurtle.Play(mTurtleAnim.Dequeue(), ended: PlayNextIdle);
    }
}
