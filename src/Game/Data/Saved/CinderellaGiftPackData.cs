namespace Tarnmere.Game.Data.Saved;

/// <summary>The gift pack of the ball.</summary>
[Serializable]
public sealed class CinderellaGiftPackData : TwoPartGiftPackData
{
    public CinderellaGiftPackData() { }

    public CinderellaGiftPackData(int id, int type) : base(id, type) { }

    protected override ActivityType Activity => ActivityType.CinderellaBall;
}
