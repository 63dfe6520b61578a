using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Game.Activities.Common;

/// <summary>The side panel of an activity at the head of the customer line.</summary>
/// <remarks>The line places the panel and slides it aside for the merge cards: a panel never moves its own root.</remarks>
public class HandlerInMerge : AssetBehaviour, IMessage
{
    Sequence? mSeq;
    AddressableAnsycData<Template>? mAddressAsyncData;

    /// <summary>Where reward icons fly to.</summary>
    public Node mDestTf = null!;

    /// <summary>What punches when a reward lands; null for nothing.</summary>
    public Node? mShakeTf;

    /// <summary>Called once, right after the panel has joined the line.</summary>
    public virtual void Init(BaseActivityData data) { }

    public Node GetDestTf() => mDestTf;

    /// <summary>Hands over the load of the panel's template, which is released with the panel.</summary>
    public void SetAddress(AddressableAnsycData<Template> handle) => mAddressAsyncData = handle;

    /// <summary>A reward of the activity has landed.</summary>
    public virtual void FlushAndShakeHandler()
    {
        if (mShakeTf == null) return;
        mSeq?.Kill();
        mShakeTf.Scale = Vector2.One;
        mSeq = mShakeTf.Sequence()
            .Append(mShakeTf.ScaleTo(1.05f, 0.05f).Ease(Ease.InSine))
            .Append(mShakeTf.ScaleTo(0.97f, 0.1f).Ease(Ease.InOutSine))
            .Append(mShakeTf.ScaleTo(1, 0.05f).Ease(Ease.OutSine));
    }

    /// <summary>Receives the messages that a derived panel subscribes to.</summary>
    public virtual void OnReceive(MessageType type, MessageData? data) { }

    protected override void OnDestroy()
    {
        ResourceManager.Inst.UnLoad(mAddressAsyncData);
        base.OnDestroy();
    }
}
