using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Progress.Flights;

namespace Tarnmere.Game.Activities.Kitchen;

/// <summary>Spatulas on their way to a counter. They are stored already; the landing only publishes them.</summary>
[Pooled("KitchenOrderInMergeCDN/Prefab/SpatulaAnimTpl", BoardOnly = true)]
public sealed class SpatulaAnimTpl : CurveAnimTpl<SpatulaAnimTpl>
{
    const float StartScale = 0.4f, PeakScale = 0.6f;

    Node? _target;
    Action<SpatulaAnimTpl>? _arrived;

    protected override float EndScale => 0.4f;

    /// <summary>Sends spatulas off at their usual size.</summary>
    public static void Burst(Node start, Node target, Action<SpatulaAnimTpl> landed, int spatulas, int icons = 5, float spread = 80) =>
        AnimHelper.DoSpatulaAnim(start, target, landed, spatulas, icons, StartScale, PeakScale, spread: spread);

    public override void AddListener()
    {
        base.AddListener();
        (Node.Rotation, Node.Scale) = (0, new Vector2(StartScale));
    }

    public override void RemoveListener()
    {
        (_target, _arrived) = (null, null);
        base.RemoveListener();
    }

    /// <param name="onAnimOver">Called when the icon has arrived.</param>
    public void DoKitchenOrderAnim(
        Node destTf, Action<SpatulaAnimTpl>? onAnimOver, Vector2 burst, float interval, float originalScale, float biggestScale, int addNum, bool isfirst)
    {
        (_target, _arrived) = (destTf, onAnimOver);
        Fly(burst, interval, originalScale, biggestScale, addNum);
    }

    protected override Node? FindTarget() => _target is { Exists: true } ? _target : null;

    protected override void OnDepart() => Node.TurnTo(30, 0.25f).Then(static () => SoundManager.Inst.PlaySound(ConstData.kSoundPath_Spalutor));

    protected override void OnArrive()
    {
        MessageCenter.Inst.PublishMessage(MessageType.KitchenOrderSpalutorChange, Amount);
        if (FindTarget() != null) _arrived?.Invoke(this);
    }
}
