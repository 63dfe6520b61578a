using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Particles;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Activities.Miner;

/// <summary>A find in the ground bobs until it breaks; then its reward rises.</summary>
public sealed class MinerCurrencyStateComponent : MinerLookComponent<MinerCurrencyStateComponent.FindLook>
{
    const float BobHeight = 6, RiseHeight = 200;

    protected override Template LookTemplate => Effects.mFindLook;

    public override void Init(MinerBaseObject owner)
    {
        base.Init(owner);
        Look.Icon.Picture = Effects.Atlas.Find(Data.Type.ToString());
        (Look.mNiche.Active, Look.FlyRewardIcon.Active) = (true, false);
        (Look.Icon.Node.Scale, Look.mBob.Position) = (Vector2.One, Vector2.Zero);
        Look.mBob.MoveYTo(BobHeight, 1).Ease(Ease.InOutSine).Loop(Tween.Endless, LoopMode.Yoyo);
        Look.Num.Text = $"+{Data.RewardNum}";
        Effects.ShowReward(Look.mReward, Data.RewardID);
    }

    public override void OnImpact(Vector2 position)
    {
        if (MinerGameObject.isDeath) return;
        Flinch(Look.Icon.Node);
        Effects.PlayHit(TopAt(position), MinerEffects.Granite);
    }

    public override void OnDeath()
    {
        var (burst, sound) = BreakOf(Data.Type);
        Effects.PlaySound(sound);
        Effects.Play(Effects.Flash, Center);
        Effects.Play(burst, Center);
        Look.mNiche.Active = false;
        var fly = Look.FlyRewardIcon;
        (fly.Active, fly.Position, fly.Scale) = (Data.RewardNum > 0, Vector2.Zero, new Vector2(0.4f));
        fly.Sequence()
            .Append(fly.MoveYTo(RiseHeight, 1).Ease(Ease.OutCubic))
            .Join(fly.ScaleTo(1, 0.25f).Ease(Ease.OutBack))
            .Append(fly.ScaleTo(0, 0.2f))
            .Call(() => Look.Node.Active = false);
    }

    (ParticleData Burst, string Sound) BreakOf(MinerType kind) => kind switch
    {
        MinerType.Chest => (Effects.ChestBurst, ConstData.kSoundPath_LevelGift_Open),
        MinerType.Gold => (Effects.GoldBurst, ConstData.kSoundPath_GoldBroken),
        MinerType.Dimond => (Effects.GemBurst, ConstData.kSoundPath_GeneralBroken),
        MinerType.Energy => (Effects.EnergyBurst, ConstData.kSoundPath_EnergyBroken),
        _ => (Effects.OreBurst, ConstData.kSoundPath_CrystalsBroken),
    };

    public sealed class FindLook : Component
    {
        public Node mNiche = null!, mBob = null!, FlyRewardIcon = null!;
        public Image Icon = null!;
        public MergeImage mReward = null!;
        public Label Num = null!;
    }
}
