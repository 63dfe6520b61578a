namespace Tarnmere.Game.Activities.Miner;

/// <summary>Gives its owner a place in the mine.</summary>
public interface IMinerRectComponent : IMinerComponent
{
    void SetRect(Vector2 startPos, float space);
}
