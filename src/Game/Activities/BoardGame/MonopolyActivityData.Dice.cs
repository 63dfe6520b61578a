using RedPoint;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Data;

namespace Tarnmere.Game.Activities.BoardGame;

// Where dice come from: merges, videos and gems.
public sealed partial class MonopolyActivityData
{
    const int VideosADay = 5, PurchasesADay = 5, DicePerPurchase = 5, FirstPrice = 10;

    public void RefreshRedPoint()
    {
        RedPointManager.Inst.AddRedPointCount(ConstData.kMonopolyDice, 0, clearAll: true);
        RedPointManager.Inst.AddRedPointCount(ConstData.kMonopolyDice, CurDice);
    }

    /// <param name="num">Negative to spend.</param>
    public void GetDice(int num, bool save)
    {
        CurDice = Math.Max(0, CurDice + num);
        RedPointManager.Inst.AddRedPointCount(ConstData.kMonopolyDice, num);
        if (save) Save();
    }

    /// <summary>Rolls the drop of one merge: 1 % for each level of the new item above the first, and at least 1 %.</summary>
    public bool TryGetDice(int mergeItemLevel, out int num)
    {
        num = Math.Max(mergeItemLevel - 1, 1) / 15.0 * 0.15f > Chance.Value ? 1 : 0;
        if (num > 0) GetDice(num, save: true);
        return num > 0;
    }

    /// <summary>Resets the daily counters on a new day.</summary>
    public void CheckGetDiceTime()
    {
        if (!Days.IsToday(LastGetDiceTime)) (GetGemDiceNum, GetVideoDiceNum, LastGetDiceTime) = (0, 0, Time.Today);
    }

    public bool CanVideoGetDice() => GetVideoDiceNum < VideosADay;

    public void VideoGetDice()
    {
        AnalyticsManager.LogEvent(AnalyticsEventName.MonoPolyGetDiceByVideo);
        GetVideoDiceNum++;
        GetDice(1, save: true);
    }

    public bool CanGemGetDice() => GetGemDiceNum < PurchasesADay;

    /// <summary>Doubles with each purchase of the day.</summary>
    public int GetDicePrice() => FirstPrice << GetGemDiceNum;

    /// <summary>Buys dice. False when today's are sold out, or when the gems are short, which opens the gem shop.</summary>
    public bool GemGetDice()
    {
        if (!CanGemGetDice() || !PlayerDataManager.Inst.TryCostGem(GetDicePrice())) return false;
        GetGemDiceNum++;
        GetDice(DicePerPurchase, save: true);
        AnalyticsManager.LogEventWithPara(AnalyticsEventName.MonoPolyGetDiceByGem, AnalyticsEventName.MergeID, $"{GetGemDiceNum}");
        return true;
    }
}
