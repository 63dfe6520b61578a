namespace Tarnmere.Game.Activities.BoardGame;

/// <summary>The mini-games of the board game.</summary>
public enum MonoPolyGameType { CutFruits = 0, FlipBoard = 1 }
