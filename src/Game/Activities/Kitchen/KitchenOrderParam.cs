using Tarnmere.Game.Core;

namespace Tarnmere.Game.Activities.Kitchen;

/// <summary>What the finish window presents: the item id of a dish, and its rewards, which are stored already.</summary>
public readonly record struct KitchenOrderParam(int ReciptId, SerializeVector2[] Rewards);
