using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Game.Data.GiftPacks;

/// <summary>The gift pack of the ball.</summary>
[Serializable]
public sealed class CinderellaGiftPackData(int id, int type) : TwoPartGiftPackData(id, type)
{
    protected override ActivityType Activity => ActivityType.CinderellaBall;
}
