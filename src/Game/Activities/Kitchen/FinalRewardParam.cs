using Tarnmere.Game.Core;

namespace Tarnmere.Game.Activities.Kitchen;

/// <summary>What the final-reward window presents.</summary>
/// <param name="Box">The game window's box, from whose place the large one comes; null for none.</param>
/// <param name="Rewards">Stored already.</param>
public readonly record struct FinalRewardParam(Node? Box, SerializeVector2[] Rewards);
