namespace Tarnmere.Game.Data.Saved;

/// <summary>The gift pack of the ball.</summary>
[Serializable]
public sealed class CinderellaGiftPackData : TwoPartGiftPackData
{
    protected override ActivityType Activity => ActivityType.CinderellaBall;
}
