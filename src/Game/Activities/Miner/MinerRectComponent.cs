namespace Tarnmere.Game.Activities.Miner;

/// <inheritdoc cref="IMinerRectComponent"/>
public sealed class MinerRectComponent : MinerComponent, IMinerRectComponent
{
    public void SetRect(Vector2 startPos, float space)
    {
        Node.Pivot = Node.AnchorMin = Node.AnchorMax = Vector2.UnitY;
        Node.Size = new Vector2(Data.Width, Data.Height);
        Node.AnchoredPosition = startPos - new Vector2(0, space);
    }
}
