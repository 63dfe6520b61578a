namespace Tarnmere.Game.Activities.Bingo;

/// <summary>The save section of the bingo game.</summary>
[Serializable]
public sealed partial class BingoData
{
    /// <summary>By row and column; null once a card has been ended.</summary>
    public BingoItemData?[,]? mBingoSlots = new BingoItemData?[Side, Side];
    public DateTime mBingoOverTime;
    public int mBingoStartPlayerLevel;
    public bool mFirstOpenWnd = true;
    public int mGrandRewardID = -1;
    public bool mHasBingoGuide;
}
