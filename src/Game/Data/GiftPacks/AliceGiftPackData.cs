using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Game.Data.GiftPacks;

/// <summary>The gift pack of the tea party.</summary>
[Serializable]
public sealed class AliceGiftPackData(int id, int type) : TwoPartGiftPackData(id, type)
{
    protected override ActivityType Activity => ActivityType.Alice;
}
