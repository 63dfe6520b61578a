using Tarnmere.Game.Activities.Miner;

namespace WYNMessage;

/// <summary>What came out of a block in the mine.</summary>
public sealed class MinerRewardMessageData : MessageData<MinerRewardMessageData>
{
    public int id;
    public int num;
    public MinerType type;

    public void SetData(int id, int num, MinerType type) =>
        (this.id, this.num, this.type) = (id, num, type);
}
