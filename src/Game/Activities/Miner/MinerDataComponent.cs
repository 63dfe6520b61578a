using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Activities.Miner;

/// <inheritdoc cref="IMinerDataComponent"/>
public sealed class MinerDataComponent : MinerComponent, IMinerDataComponent
{
    const int None = -1;

    static readonly MinerObjTableData Empty = new();

    MinerObjTableData _row = Empty;
    MinerLevelTableData? LevelData;

    public MinerType Type => (MinerType)_row.Type;
    public int ID => _row.ID;
    public int MaxHealth => _row.Health;
    public int Attack => _row.Attack;
    public int CanThrough => _row.CanThrough;
    public float Spring => _row.Spring;
    public float Speed => _row.Speed;
    public int Level => _row.Level;
    public int Width => _row.Width;
    public int Height => _row.Height;
    public int RewardID { get; private set; }
    public int RewardNum { get; private set; }

    public void Init(MinerObjTableData data, MinerLevelTableData? levelData)
    {
        (_row, LevelData) = (data, levelData);
        (RewardID, RewardNum) = GetRandomReward();
    }

    public void GetReward()
    {
        if (RewardID < 0 || RewardNum <= 0) return;
        var message = MessageDataPool<MinerRewardMessageData>.Inst.Get();
        message.SetData(RewardID, RewardNum, Type);
        MessageCenter.Inst.PublishMessage(MessageType.MinerGetBlockReward, message);
    }

    public override void OnDeath() => GetReward();

    public override void Reset() => (_row, LevelData, RewardID, RewardNum) = (Empty, null, 0, 0);

    (int Id, int Num) GetRandomReward() => Type switch
    {
        MinerType.Chest or MinerType.EndGift when LevelData?.Rewards is { } pool => (GlobalFunc.RandomWithWeight(pool), 1),
        MinerType.Gold => ((int)AttrType.gold, 10),
        MinerType.Dimond => ((int)AttrType.gem, 1),
        MinerType.Energy => ((int)AttrType.energy, 5),
        // Half of what a generator drops on this level; halves round to the even number.
        MinerType.MinerCurrency when LevelData != null => ((int)AttrType.MinerMoney, (int)MathF.Round((LevelData.Level / 5 * 5 + 10) * 0.5f)),
        _ => (None, None),
    };
}
