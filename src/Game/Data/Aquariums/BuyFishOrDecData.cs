namespace Tarnmere.Game.Data.Aquariums;

/// <summary>A fish or decoration added to an aquarium, queued for its arrival animation.</summary>
/// <param name="id">The fish or decoration id.</param>
/// <param name="decIndex">A decoration's placement index; 0 for a fish.</param>
/// <param name="energy">The energy granted with it; <paramref name="expNum"/> is the experience.</param>
/// <param name="fishbowlExpNum">The prosperity that it adds.</param>
public sealed record BuyFishOrDecData(int id, int decIndex, int energy, int expNum, int fishbowlExpNum);
