namespace Tarnmere.Game.Board.Info;

/// <summary>Who opened the information window; orders and the bingo card get a find button.</summary>
public enum DetailFromType { Other = 0, Order = 1, Bingo = 2 }
