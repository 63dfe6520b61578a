using Tarnmere.Game.Activities.Miner;

namespace WYNMessage;

/// <summary>An object in the mine and how high it is.</summary>
public sealed class MinerForcePosMessageData : MessageData<MinerForcePosMessageData>
{
    public MinerBaseObject? obj;
    public float posY;

    public void SetData(MinerBaseObject obj, float posY) =>
        (this.obj, this.posY) = (obj, posY);

    protected internal override void Clear() => obj = null;
}
