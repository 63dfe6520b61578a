using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Activities.Kitchen;

/// <summary>One ingredient in the recipe book. Its bar catches up with the rolls; what goes beyond the need leaves as spatulas.</summary>
public sealed class KitchenOrderBookItem : Component
{
    const float animTime = 0.3f, SurplusSpread = 20;

    Node mCompletedGo = null!, mCompletedCheckGo = null!, mSpatulaTf = null!, mIconSeat = null!;
    Image mSliderFill = null!;
    Label mSliderText = null!;
    Sequence? mIconShakeSeq;

    public MergeImage mIcon = null!;

    public int ID { get; private set; }
    public int HasNum { get; private set; }
    public int TotalNum { get; private set; } = 1;

    /// <summary>The count that the bar is heading for.</summary>
    public int targetNum { get; private set; }

    public void Bind(int id, int has, int total)
    {
        (ID, HasNum, targetNum, TotalNum) = (id, has, has, total);
        Utils.SetSprite(mIcon, id);
        mCompletedGo.Scale = mCompletedCheckGo.Scale = HasPass() ? Vector2.One : Vector2.Zero;
        if (HasPass()) mIconSeat.Position = Vector2.Zero;
        mSliderFill.Fill = PartOf(has);
        ShowCount(has);
    }

    public void AddTargetNum(int addNum) => targetNum += addNum;

    public bool HasPass() => targetNum >= TotalNum;

    public void ShakeIcon()
    {
        var icon = mIcon.Node;
        mIconShakeSeq?.Kill();
        mIconShakeSeq = Node.Sequence()
            .Append(icon.ScaleTo(1.2f, 0.1f).Ease(Ease.InSine))
            .Append(icon.ScaleTo(0.85f, 0.1f).Ease(Ease.InOutSine))
            .Append(icon.ScaleTo(1, 0.1f).Ease(Ease.OutSine));
    }

    public void StartAnimFill()
    {
        if (HasNum >= targetNum) return;
        var (from, to) = (HasNum, Math.Min(targetNum, TotalNum));
        var surplus = targetNum - to;
        HasNum = targetNum = to;

        // An earlier fill is left to finish: it may still have spatulas to send.
        var fill = Node.Sequence();
        if (from < to) AppendSteps(fill, from, to);
        if (surplus > 0) fill.Call(() => SendSpatulas(surplus));
    }

    void AppendSteps(Sequence fill, int from, int to)
    {
        foreach (var count in Enumerable.Range(from, to - from + 1))
            fill.Append(mSliderFill.FillTo(PartOf(count), animTime / (to - from))).Call(() => ShowCount(count));
        if (to < TotalNum) return;
        fill.Call(static () => SoundManager.Inst.PlaySound(ConstData.kSoundPath_OrderReady))
            .Append(mCompletedGo.ScaleTo(1, animTime).Ease(Ease.OutBack))
            .Join(mIconSeat.MoveTo(Vector2.Zero, animTime))
            .Append(mCompletedCheckGo.ScaleTo(1, animTime).Ease(Ease.OutBack));
    }

    void SendSpatulas(int count)
    {
        if (KitchenOrderGameWnd.Current is { } kitchen)
            SpatulaAnimTpl.Burst(mSpatulaTf, kitchen.mSpatulaLineTf, kitchen.ShakeLine, count, icons: count, SurplusSpread);
    }

    float PartOf(int count) => TotalNum > 0 ? (float)count / TotalNum : 0;

    void ShowCount(int count) => mSliderText.Text = $"{count}/{TotalNum}";
}
