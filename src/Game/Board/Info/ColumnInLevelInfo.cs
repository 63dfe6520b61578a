using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Board.Info;

/// <summary>An item with a count, as a fixed cell of a window.</summary>
public sealed class ColumnInLevelInfo : Column
{
    Label mNumText = null!;

    /// <param name="pair">Item id and count.</param>
    public void SetData(SerializeVector2 pair)
    {
        SetData(pair.x);
        mIcon.Node.Scale = Vector2.One;
        mNumText.SetNumber(pair.y);
        Node.Active = true;
    }
}
