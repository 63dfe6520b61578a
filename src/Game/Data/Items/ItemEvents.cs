namespace Tarnmere.Game.Data.Items;

/// <summary>
/// Events of items beside the messages of the bus. Customers, windows and guides listen;
/// where there are none, as in the home scene, nothing needs to happen.
/// </summary>
public sealed class ItemEvents
{
    static readonly Holder<ItemEvents> Instance = new(static () => new ItemEvents());

    public static ItemEvents Inst => Instance.Value;

    /// <summary>Customers have to look again whether their orders are ready.</summary>
    public Signal OrdersMayBeReady { get; } = new();

    /// <summary>A generator gave its last item and rests: the moment to explain what helps.</summary>
    public Signal GeneratorEmptied { get; } = new();

    /// <summary>A maker has begun to work; the selected one then shows it.</summary>
    public Signal MakerStarted { get; } = new();

    /// <summary>The player has an item for the first time.</summary>
    public Signal<MergeData> NewItemKnown { get; } = new();

    /// <summary>Where the board shows its selected item, in units from the middle of the screen; the board sets it while it is there.</summary>
    public Func<Vector2> PlaceOfSelectedItem { get; set; } = static () => Vector2.Zero;
}
