using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Items;

/// <summary>An ordinary item: an ingredient, a dish, coins, a chest or a helper.</summary>
[Serializable]
public class MergeNormalData : MergeData
{
    /// <summary>How often it has been used.</summary>
    public int UsedTime;
    [NonSerialized] public NormalItemTableData? mNormalTableData;

    /// <summary>Whether uses count towards its limit.</summary>
    protected virtual bool CountsUses => true;

    /// <summary>Whether it grants attributes and buffs instead of items.</summary>
    bool GivesAttributes => mNormalTableData is { ObtainType: 4, Obtains: not null };

    public override bool InitFromSave()
    {
        if (!base.InitFromSave()) return false;
        mNormalTableData = mBaseTableData as NormalItemTableData;
        return mNormalTableData != null;
    }

    public override int NeedEnergy() => mNormalTableData?.ConsumeEnergy ?? 0;
    public override int GetUnlockNeedGem() => mNormalTableData?.ExMergePrice ?? 0;
    public override bool CanUnLockByRV() => mNormalTableData is { ExMergeRvTime: > 0 };
    public override bool CanSpeedUpByRV() => mNormalTableData is { PreUseCDByRV: > 0 };
    public override bool DisappearAfterUse() => IsWornOutBy(UsedTime + 1);
    public override bool DisappearNow() => IsWornOutBy(UsedTime);

    public override int GetCanAddBuffID() =>
        GivesAttributes && mNormalTableData!.Obtains is [var first, ..] && IsBuff(first.x) ? first.x : 0;

    public override bool Use(out List<SerializeVector2>? Productions)
    {
        Productions = null;
        if (mNormalTableData is not { CanUse: 1 } row || UsedTime >= row.UseTime) return false;
        Productions = ListPool<SerializeVector2>.Inst.Get();
        var obtains = row.Obtains ?? [];
        switch (row.ObtainType)
        {
            case 1:
                foreach (var obtain in obtains)
                    for (var i = 0; i < obtain.y; i++) Productions.Add(new SerializeVector2(obtain.x, 0));
                break;
            case 3:
                Productions.Add(new SerializeVector2(GlobalFunc.RandomWithWeight(obtains), 0));
                break;
            case 4:
                Productions.AddRange(obtains);
                break;
            case 5:
                for (var i = 0; i < row.UseTime; i++) Productions.Add(new SerializeVector2(GlobalFunc.RandomWithWeight(obtains), 0));
                break;
        }
        return true;
    }

    public override void OnUseSuccess(out UIInfo? info)
    {
        if (CountsUses) UsedTime++;
        if (GivesAttributes) GiveAttributes(mNormalTableData!.Obtains!);
        PlayerDataManager.Inst.UseEnergy(NeedEnergy());
        info = DisappearNow() ? new UIInfo { type = UIInfoType.DisapearAfterUse } : null;
    }

    public override void UpdateData(float realDeltaTime, float deltaTime)
    {
        if (!mIsLock) return;
        if (mLeftSeconds > 0)
        {
            mLeftSeconds -= deltaTime;
            SendToView(UIInfoType.UpdateDisappearCD, mLeftSeconds);
        }
        else SendToView(UIInfoType.DisappearItem, GetUnlockNeedGem());
    }

    public override void Recycle()
    {
        base.Recycle();
        mNormalTableData = null;
        UsedTime = 0;
    }

    bool IsWornOutBy(int uses) => mNormalTableData is { AfterUse: 0 } row && uses >= row.UseTime;

    static bool IsBuff(int id) => id > (int)AttrType.PotLid;

    static void GiveAttributes(SerializeVector2[] obtains)
    {
        var player = PlayerDataManager.Inst;
        foreach (var obtain in obtains)
            if (IsBuff(obtain.x)) player.AddBuff((AttrType)obtain.x, obtain.y);
            else player.AddMoney(obtain.y, (AttrType)obtain.x, RefreshUI: false);
        player.SavePlayerBase();
    }
}
