using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Activities.Miner;

/// <summary>The boulder sleeps, wakes, sweats and at last rolls over.</summary>
public sealed class MinerBossStateComponent : MinerLookComponent<MinerBossStateComponent.BossLook>
{
    const int LastStage = 3;
    const float hitTime = 0.1f, CrumbleDelay = 0.35f;

    static readonly Color HitColor = Color.Parse("#FF9484");

    Tween? hitSeq;

    protected override Template LookTemplate => Effects.mBossLook;

    public override void Init(MinerBaseObject owner)
    {
        base.Init(owner);
        Look.Icon.Color = Color.White;
        Look.Icon.Restart();
        Look.Icon.Play("idle", loop: true);
        Look.mMinerBossHpSlider.Node.Active = true;
        CheckStateChanged();
    }

    public override void CheckStateChanged()
    {
        var health = MinerGameObject.GetMinerComponent<IMinerHealthComponent>()!;
        Look.mMinerBossHpSlider.SetHpProgress(health.MaxHealthValue, health.HealthValue);
        Look.Icon.Skin = $"lv{Math.Min(MinerGameObject.DamageStage, LastStage) + 1}";
    }

    public override void OnImpact(Vector2 position)
    {
        if (MinerGameObject.isDeath) return;
        Effects.PlayBlow(ConstData.kSoundPath_Boss_Hit);
        Effects.PlayHit(TopAt(position), MinerEffects.Granite);
        hitSeq?.Kill();
        Look.Icon.Color = HitColor;
        hitSeq = Look.Icon.ColorTo(Color.White, hitTime).Delay(hitTime);
        Look.Icon.Play("hit");
        Look.Icon.Queue("idle", loop: true);
    }

    public override void OnDeath()
    {
        Effects.PlaySound(ConstData.kSoundPath_Boss_Die);
        Effects.Quake(14);
        Look.mMinerBossHpSlider.Node.Active = false;
        Look.Icon.Play("die");
        Node.After(CrumbleDelay, () =>
        {
            for (var side = -1; side <= 1; side++) Effects.PlayRubble(Center + new Vector2(side * Node.Width * 0.3f, 0), MinerEffects.Granite, 1.7f);
        });
    }

    public sealed class BossLook : Component
    {
        public RigView Icon = null!;
        public MinerBossHpSlider mMinerBossHpSlider = null!;
    }
}
