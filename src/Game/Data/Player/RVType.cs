namespace Tarnmere.Game.Data.Player;

/// <summary>The kinds of help that a video pays for.</summary>
public enum RVType { OpenBubble = 0, ReduceGenerateCD = 1, ReduceMakerCD = 2, GetEnergy = 3, RefreshGemShop = 4 }
