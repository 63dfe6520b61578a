using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Activities.Miner;

/// <summary>The present at the bottom of the mine opens and holds up its reward until the round ends.</summary>
public sealed class MinerEndGiftStateComponent : MinerLookComponent<MinerEndGiftStateComponent.GiftLook>, IMessage
{
    protected override Template LookTemplate => Effects.mGiftLook;

    public override void Init(MinerBaseObject owner)
    {
        base.Init(owner);
        (Look.mPrize.Active, Look.mRewardIcon.Node.Scale) = (false, Vector2.One);
        Effects.ShowReward(Look.mRewardIcon, Data.RewardID);
        Look.Icon.Restart();
        Look.Icon.Play("close_loop", loop: true);
    }

    public override void OnDeath()
    {
        Effects.PlaySound(ConstData.kSoundPath_SuccessGift_Open);
        Effects.Play(Effects.GiftLight, Center);
        Effects.Play(Effects.GiftCoins, Center);
        Look.mPrize.Active = true;
        Look.Icon.Play("open");
        Look.Icon.Queue("open_loop", loop: true);
    }

    public void OnReceive(MessageType type, MessageData? data)
    {
        if (IsRunning) Look.mRewardIcon.Node.ScaleTo(0, 0.4f).Ease(Ease.InBack);
    }

    protected override void OnEnable() => MessageCenter.Inst.AddListener(MessageType.MinerGameEnd, this);
    protected override void OnDisable() => MessageCenter.Inst.RemoveListener(MessageType.MinerGameEnd, this);

    public sealed class GiftLook : Component
    {
        public RigView Icon = null!;

        /// <summary>Follows the rig's bone "gt".</summary>
        public Node mPrize = null!;
        public MergeImage mRewardIcon = null!;
    }
}
