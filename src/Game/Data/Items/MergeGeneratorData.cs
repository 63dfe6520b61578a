using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Items;

/// <summary>
/// An item that produces others when tapped. Each tap uses a charge; charges recover one by one, and using the last one starts a hard
/// cool-down.
/// </summary>
[Serializable]
public partial class MergeGeneratorData : MergeData
{
    /// <summary>Charges left.</summary>
    public int mEnableTimes;

    /// <summary>The end of the hard cool-down; <see cref="DateTime.MinValue"/> when there is none.</summary>
    public DateTime mHardCDTime;

    /// <summary>When the next charge is due; <see cref="DateTime.MaxValue"/> while the generator is full.</summary>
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

    /// <summary>The merge types that it produces; null for none. The caller releases the pooled list.</summary>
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
                ShowCoolDownToast();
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

        var coolDown = mGeneratorTable!.RecoverCD;
        mHardCDTime = now.AddSeconds(coolDown);
        mIsInHardCD = true;
        info = new UIInfo { type = UIInfoType.OpenHardCDUI, param2 = coolDown };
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

    static void ShowCoolDownToast()
    {
        // The speed-up tip is taller once the free uses are spent, so the toast moves higher.
        var anim = PlayerDataManager.Inst.IsInFreeTimes(RVType.ReduceGenerateCD) ? TipAnimType.MoveUp : TipAnimType.MoveUpHigh;
        GlobalFunc.PrintToBoard("Recharing", ItemEvents.Inst.PlaceOfSelectedItem(), anim);
        MessageCenter.Inst.PublishMessage(MessageType.GeneratorInCD);
    }
}
