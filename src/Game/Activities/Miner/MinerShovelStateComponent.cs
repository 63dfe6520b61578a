namespace Tarnmere.Game.Activities.Miner;

/// <summary>A falling digger spins, reports how deep it is, and announces its end once its splinters have settled.</summary>
public sealed class MinerShovelStateComponent : MinerComponent, IMinerStateComponent
{
    const float ReportInterval = 0.1f;

    /// <summary>Below this speed it draws no streak, in physics units.</summary>
    const float StreakSpeed = 5;

    /// <summary>Null for a shovel that is no digger's view; it has no picture.</summary>
    MergeDigItem? _view;
    Tween? rotateSeq, GameEndSeq, _punch;
    float time = ReportInterval;

    IMinerPinballComponent Pinball => MinerGameObject.GetMinerComponent<IMinerPinballComponent>()!;

    public override void Init(MinerBaseObject owner)
    {
        base.Init(owner);
        _view = Node.Get<MergeDigItem>();
    }

    public void CheckStateChanged()
    {
        if (rotateSeq == null && !MinerGameObject.isDeath && Pinball.HadBounce) rotateSeq = _view?.Icon.TurnBy(-360, 1).Ease(Ease.Linear).Loop();
    }

    public void OnImpact(Vector2 position)
    {
        if (MinerGameObject.isDeath) return;
        PublishPos();
        if (_view == null) return;
        _punch?.Kill();
        _view.mFigure.Scale = Pinball.Velocity.Y > 0 ? new Vector2(1.22f, 0.76f) : new Vector2(0.9f, 1.16f);
        _punch = _view.mFigure.ScaleTo(1, 0.22f).Ease(Ease.OutBack);
    }

    public void PublishPos()
    {
        time = ReportInterval;
        PublishPosition(MessageType.ForceMinerPos, Node.Parent!.Parent!.ToLocal(Node.WorldPosition).Y);
    }

    public override void OnDeath()
    {
        PublishPos();
        _view?.mFigure.Active = false;
        _view?.ShowSpeed(0);
        Effects.PlayShatter(Node.WorldPosition, _view?.mIcon.Picture);
        GameEndSeq = Node.After(Effects.Splinters.Length, () =>
        {
            PublishPosition(MessageType.RemoveMinerPos, 0);
            var death = MessageDataPool<SceneObjectMessageData>.Inst.Get();
            death.SetData(Node);
            MessageCenter.Inst.PublishMessage(MessageType.MinerShovelDeath, death);
            MessageCenter.Inst.PublishMessage(MessageType.MinerCheckGameEnd);
        });
    }

    public override void Reset()
    {
        rotateSeq?.Kill();
        GameEndSeq?.Kill();
        _punch?.Kill();
    }

    protected override void OnUpdate()
    {
        if (MinerGameObject.isDeath) return;
        _view?.ShowSpeed((-Pinball.Velocity.Y - StreakSpeed) / (MinerPinballComponent.MaxSpeed - StreakSpeed));
        time -= Time.Delta;
        if (time < 0) PublishPos();
    }

    void PublishPosition(MessageType type, float y)
    {
        var message = MessageDataPool<MinerForcePosMessageData>.Inst.Get();
        message.SetData(MinerGameObject, y);
        MessageCenter.Inst.PublishMessage(type, message);
    }
}
