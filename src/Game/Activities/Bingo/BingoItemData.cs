using Tarnmere.Game.Core;

namespace Tarnmere.Game.Activities.Bingo;

/// <summary>A field of the bingo card.</summary>
[Serializable]
public sealed class BingoItemData
{
    public SerializeVector2 Pos;
    public int ID;
    public bool HasFinish;
    public bool HasLined;
}
