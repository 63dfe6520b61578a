namespace Tarnmere.Game.Data.Saved;

/// <summary>The gift pack of the tea party, which is given in two parts.</summary>
[Serializable]
public sealed partial class AliceGiftPackData : GiftPackData
{
    /// <summary>The first part has been given, the second waits.</summary>
    public bool canGetNextReward;
}
