using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Progress.Effects;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>An icon on its way to one of the counters in the top bar, which moves on by what the icon brings.</summary>
public abstract class CounterAnimTpl<T>(AttrType attribute, string sound) : CurveAnimTpl<T> where T : CounterAnimTpl<T>
{
    bool _needBomb;

    protected override float EndScale => 0.35f;

    protected override Node? FindTarget() => UIManager.Inst.GetTopUIPart(attribute)?.GetDestPos();

    protected void Fly(Vector2 burst, float interval, float originalScale, float biggestScale, int amount, bool needBomb)
    {
        _needBomb = needBomb;
        Fly(burst, interval, originalScale, biggestScale, amount);
    }

    protected override void OnArrive()
    {
        if (_needBomb) ObjectPool<BombAnimTpl>.Inst.Get(UIManager.Inst.TipLayer)?.DoAnim(Node.WorldPosition);
        PlayArrival();
        PlayerDataManager.PublishChange(attribute, Amount);
        if (UIManager.Inst.GetTopUIPart(attribute) is not { } counter) return;
        counter.Shake();
        counter.DoAnim();
    }

    protected virtual void PlayArrival() => PlaySound();

    /// <summary>Once for a whole burst.</summary>
    protected void PlaySound()
    {
        if (IsFirst) SoundManager.Inst.PlaySound(sound);
    }
}
