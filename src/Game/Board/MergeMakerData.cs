namespace Tarnmere.Game.Board;

/// <summary>A machine that makes products from ingredients.</summary>
public class MergeMakerData : MergeData;
