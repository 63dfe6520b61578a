namespace Tarnmere.Game.Board.Tip;

/// <summary>What a board's tip panel is shown for.</summary>
public enum PopPanelEnum { None = 0, Bubble = 1, GenCD = 2, MakerWorking = 3 }
