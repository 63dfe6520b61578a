namespace Tarnmere.Game.Data.Aquariums;

/// <summary>A fish or decoration that has come to an aquarium, for the home to show.</summary>
/// <param name="id">Which one.</param>
/// <param name="decIndex">The number of a decoration's place; 0 for a fish.</param>
/// <param name="energy">Energy that came with it, and <paramref name="expNum"/> experience.</param>
/// <param name="fishbowlExpNum">The prosperity that it brings.</param>
public sealed record BuyFishOrDecData(int id, int decIndex, int energy, int expNum, int fishbowlExpNum);
