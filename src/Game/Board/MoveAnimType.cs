namespace Tarnmere.Game.Board;

/// <summary>How an item view reaches its cell.</summary>
public enum MoveAnimType
{
    /// <summary>A short glide.</summary>
    NormalMove = 0,

    /// <summary>Grows out of its source, flies an arc and lands with a squash.</summary>
    GenerateMove = 1,

    /// <summary>The slower glide after a sort.</summary>
    AfterSort = 2,

    /// <summary>A high jump from the magic button of a side board.</summary>
    CinderellaMagic = 3,

    /// <summary>A lower jump onto the digger board.</summary>
    MinerGenerate = 4,
}
