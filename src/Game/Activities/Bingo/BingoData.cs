namespace Tarnmere.Game.Activities.Bingo;

/// <summary>The save section of the bingo game.</summary>
[Serializable]
public sealed class BingoData
{
    public BingoItemData?[,] mBingoSlots = new BingoItemData?[5, 5];
    public DateTime mBingoOverTime;
    public int mBingoStartPlayerLevel;
    public bool mFirstOpenWnd = true;
    public int mGrandRewardID = -1;
    public bool mHasBingoGuide;
}
