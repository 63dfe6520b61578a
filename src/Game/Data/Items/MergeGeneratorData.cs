using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Items;

/// <summary>
/// An item that makes others when it is tapped. Each tap takes a charge; charges come back one by one, and after the last
/// one the generator rests.
/// </summary>
[Serializable]
public partial class MergeGeneratorData : MergeData
{
    /// <summary>Charges left.</summary>
    public int mEnableTimes;

    /// <summary>The end of the long pause after the last charge; the minimum date when there is none.</summary>
    public DateTime mHardCDTime;

    /// <summary>When the next charge comes back; the maximum date while none is missing.</summary>
    public DateTime mNextRecoverTime;
    [NonSerialized] public GeneratorTableData? mGeneratorTable;

    static bool IsFree => PlayerDataManager.Inst.IsInBuff(AttrType.GenFreeCD);

    public override void Init(BaseMergeTableData baseTable)
    {
        base.Init(baseTable);
        mEnableTimes = ((GeneratorTableData)baseTable).CanUseTime;
        StopTimers();
    }

    public override int NeedEnergy() => mGeneratorTable?.ConsumeEnergy ?? 0;
    public override bool CanSpeedUpByRV() => mGeneratorTable is { RecoverPerRV: > 0 };
    public override bool IsWorkable() => mGeneratorTable is { CanUseTime: > 0 };

    /// <summary>The chains that it can bring. The caller releases the pooled list; null when it brings nothing.</summary>
    public List<int>? CanProduceMergeType()
    {
        if (mGeneratorTable?.Productions is not { Length: > 0 } productions) return null;
        var types = ListPool<int>.Inst.Get();
        foreach (var production in productions)
            if (TableManager.Inst.GetBaseTableDataByID(production.x) is { } item && !types.Contains(item.MergeType)) types.Add(item.MergeType);
        return types;
    }

    public override bool Use(out List<SerializeVector2>? Productions)
    {
        Productions = null;
        if (!IsFree)
        {
            if (mHardCDTime > Time.Now)
            {
                TellThatItRests();
                return false;
            }
            if (mEnableTimes <= 0) return false;
        }
        if (mGeneratorTable?.Productions is not { Length: > 0 } all) return false;
        Productions = ListPool<SerializeVector2>.Inst.Get();
        Productions.Add(new SerializeVector2(Draw(all), 0));
        return true;
    }

    public override void OnUseSuccess(out UIInfo? info)
    {
        info = null;
        PlayerDataManager.Inst.UseEnergy(NeedEnergy());
        if (IsFree)
        {
            NeedUpdate = false;
            return;
        }
        var now = Time.Now;
        // Every tap restarts the wait for the next charge.
        mNextRecoverTime = now.AddSeconds(mCDRecoverOneNeedTime);
        mEnableTimes--;
        NeedUpdate = true;
        if (mEnableTimes > 0) return;

        var rest = mGeneratorTable!.RecoverCD;
        mHardCDTime = now.AddSeconds(rest);
        mIsInHardCD = true;
        info = new UIInfo { type = UIInfoType.OpenHardCDUI, param2 = rest };
        ItemEvents.Inst.GeneratorEmptied.Raise();
    }

    public override void Recycle()
    {
        base.Recycle();
        mGeneratorTable = null;
        StopTimers();
    }

    static int Draw(SerializeVector2[] productions)
    {
        if (!PlayerDataManager.Inst.InGuideTask()) return GlobalFunc.RandomWithWeight(productions);
        var wanted = GlobalFunc.FliterByGuider(productions);
        var id = GlobalFunc.RandomWithWeight(wanted);
        ListPool<SerializeVector2>.Inst.Release(wanted);
        return id;
    }

    static void TellThatItRests()
    {
        // The bubble with the offer of a video stands higher once videos are no longer free.
        var anim = PlayerDataManager.Inst.IsInFreeTimes(RVType.ReduceGenerateCD) ? TipAnimType.MoveUp : TipAnimType.MoveUpHigh;
        GlobalFunc.PrintToBoard("Recharing", ItemEvents.Inst.PlaceOfSelectedItem(), anim);
        MessageCenter.Inst.PublishMessage(MessageType.GeneratorInCD);
    }
}
