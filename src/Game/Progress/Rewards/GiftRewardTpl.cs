using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Progress.Rewards;

/// <summary>A reward tile for lists: it can be clicked and greyed out.</summary>
[Pooled("RewardItems/Prefabs/GiftRewardTpl")]
public sealed class GiftRewardTpl : ShiningRewardTpl
{
    Action? _clickListeners;
    float fontSize;

    /// <summary>Covers the whole tile, a fish included.</summary>
    public Button m_btn = null!;

    Graphic[] Tinted => [mIcon, mNumTxt, fishSkeleton];

    public void AddClickListener(Action callback) => _clickListeners += callback;

    public void RemoveAllClickListener() => _clickListeners = null;

    public void SetGrey()
    {
        foreach (var part in Tinted) part.Color = new Color(0.5f, 0.5f, 0.5f, part.Color.A);
    }

    public void Setwhite()
    {
        foreach (var part in Tinted) part.Color = Color.White;
    }

    public override void SetData(SerializeVector2 reward)
    {
        base.SetData(reward);
        mNumTxt.FontSize = fontSize;
    }

    /// <param name="needBomb">Ignored: these tiles never burst.</param>
    public override void FlyToDest(bool needBomb = false)
    {
        fishSkeleton.Node.Active = false;
        base.FlyToDest(needBomb: false);
    }

    public override void Recycle(Action? callback = null)
    {
        RemoveAllClickListener();
        Setwhite();
        m_btn.Enabled = true;
        base.Recycle(callback);
    }

    protected override void Init()
    {
        fontSize = mNumTxt.FontSize;
        Own(m_btn.Clicked.Listen(() => _clickListeners?.Invoke()));
    }

    protected override void GiveBack() => ObjectPool<GiftRewardTpl>.Inst.Release(this);
}
