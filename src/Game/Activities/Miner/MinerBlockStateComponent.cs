using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Activities.Miner;

/// <summary>A block cracks in stages and crumbles.</summary>
public sealed class MinerBlockStateComponent : MinerLookComponent<MinerBlockStateComponent.BlockLook>
{
    const int BrokenStage = 4;

    /// <summary>The picture shows the upper face too, which the row above covers.</summary>
    const float PictureHeight = 1.25f;

    int state;

    protected override Template LookTemplate => Effects.mBlockLook;

    /// <summary>A slab has one picture with the cracks laid over it.</summary>
    bool IsSlab => Data.Height > MinerGame.RowHeight;

    public override void Init(MinerBaseObject owner)
    {
        base.Init(owner);
        Look.Icon.Node.Size = new Vector2(Data.Width, Data.Height * PictureHeight);
        Look.Icon.Node.Scale = Vector2.One;
        ShowStage(0);
    }

    public override void CheckStateChanged()
    {
        if (MinerGameObject.DamageStage is var stage and < BrokenStage && stage != state) ShowStage(stage);
    }

    public override void OnImpact(Vector2 position)
    {
        if (MinerGameObject.isDeath) return;
        Flinch(Look.Icon.Node);
        Effects.PlayHit(TopAt(position), Data.Level);
    }

    public override void OnDeath()
    {
        Look.Node.Active = false;
        Effects.PlayRubble(Center, Data.Level, (float)Data.Height / MinerGame.RowHeight);
        Effects.PlayBlow(Data.CanThrough != 0 ? ConstData.kSoundPath_EarthBroken : ConstData.kSoundPath_BricksBroken);
    }

    void ShowStage(int stage)
    {
        state = stage;
        Look.Icon.Picture = Effects.Atlas.Find(IsSlab ? $"slab{Data.Level}" : $"block{Data.Level}_{stage}");
        Look.Crack.Picture = Effects.Atlas.Find($"crack{stage}");
        Look.Crack.Node.Active = IsSlab && stage > 0;
    }

    public sealed class BlockLook : Component
    {
        public Image Icon = null!, Crack = null!;
    }
}
