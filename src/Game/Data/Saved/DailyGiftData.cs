namespace Tarnmere.Game.Data.Saved;

/// <summary>A gift of the seven-day round.</summary>
[Serializable]
public sealed class DailyGiftData : SignGiftBaseData;
