namespace Tarnmere.Game.UI;

public sealed partial class UIManager
{
    /// <summary>The bar with the player's counters, to which rewards fly. Null while there is none.</summary>
    public Component? mTopUI { get; set; }
}
