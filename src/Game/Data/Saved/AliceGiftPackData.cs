namespace Tarnmere.Game.Data.Saved;

/// <summary>The gift pack of the tea party.</summary>
[Serializable]
public sealed class AliceGiftPackData : TwoPartGiftPackData
{
    protected override ActivityType Activity => ActivityType.Alice;
}
