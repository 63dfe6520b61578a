namespace Tarnmere.Game.Data.Offers;

/// <summary>The gem shop as others lead to it: a call with it is a parameter of its window.</summary>
public interface IGemShop
{
    /// <summary>Scrolls to the bottom, where gems are sold.</summary>
    void LocateToBot();
}
