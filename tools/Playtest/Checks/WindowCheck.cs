using Tarnmere.Engine.Text;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Playtest.Checks;

/// <summary>A window that the player has left does not come back with the same content unless something was pressed since.</summary>
sealed class WindowCheck(Report report, Hand hand)
{
    /// <summary>Seconds after which a window shows its texts, and after which it may come back by itself.</summary>
    const double Entrance = 1, Memory = 10;

    readonly Dictionary<WindowType, Showing> _last = [];

    public void Begin() => UI.WindowOpened.Listen(type =>
    {
        // Two lines of a bingo card bring the same reward twice.
        if (type != WindowType.NormalRewardWnd && UI.GetWindow(type) is { } window && _last.GetValueOrDefault(type)?.Window != window)
            _last[type] = new Showing(window, hand.Presses, _last.GetValueOrDefault(type));
    });

    // Hot: every frame.
    public void Update()
    {
        var now = Time.RealSinceStart;
        foreach (var showing in _last.Values)
        {
            if (!showing.Window.Exists) continue;
            if (!UI.WillClose(showing.Window) && TakesClicks(showing.Window)) (showing.LeftAt, showing.PressesWhenLeft) = (now, hand.Presses);
            if (showing.Texts == null && now - showing.OpenedAt > Entrance) Look(showing);
        }
    }

    static string TextsIn(BaseWindow window) =>
        string.Join(" / ", window.All<Label>().Where(static label => label is not CountdownLabel && label.Node.InScene).Select(static label => label.Text));

    void Look(Showing showing)
    {
        showing.Texts = TextsIn(showing.Window);
        if (showing.Before is { } before && before.Texts == showing.Texts && before.PressesWhenLeft == showing.PressesBefore
            && before.Day == showing.Day && showing.OpenedAt - before.LeftAt < Memory)
            report.Errors.Add($"{showing.Window.Type} opened twice for one reason: {showing.Texts}");
        showing.Before = null;
    }

    sealed class Showing(BaseWindow window, int presses, Showing? before)
    {
        public BaseWindow Window => window;
        public double OpenedAt { get; } = Time.RealSinceStart;

        /// <summary>After midnight the next daily gift may come at once.</summary>
        public DateTime Day { get; } = Time.Today;

        public int PressesBefore => presses;

        /// <summary>The last one of the same type; null once both have been compared.</summary>
        public Showing? Before { get; set; } = before;

        /// <summary>Null until the window has made its entrance.</summary>
        public string? Texts { get; set; }

        public double LeftAt { get; set; }
        public int PressesWhenLeft { get; set; }
    }
}
