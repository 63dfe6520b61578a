namespace Tarnmere.Game.Data.Saved;

/// <summary>The gift pack of the tea party.</summary>
[Serializable]
public sealed class AliceGiftPackData : TwoPartGiftPackData
{
    public AliceGiftPackData() { }

    public AliceGiftPackData(int id, int type) : base(id, type) { }

    protected override ActivityType Activity => ActivityType.Alice;
}
