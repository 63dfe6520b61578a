using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Leaves any window that no other subject plays: with the back key, and if that does not help, by whatever can be tapped.</summary>
sealed class WayOut(Bot bot) : ISubject
{
    /// <summary>Back keys before the first button is tried; many windows ignore it during their entrance.</summary>
    const int Patience = 12;

    /// <summary>Until this try a close button is preferred: other buttons may lead deeper in.</summary>
    const int CloseButtonFirst = 24;

    BaseWindow? _window;
    int _tries;

    public bool PlayWindow(BaseWindow window)
    {
        if (window != _window) (_window, _tries) = (window, 0);
        if (window.All<TapToContinue>().Exists(TapAnywhere)) return true;
        if ((++_tries <= Patience || _tries % 2 == 0) && bot.Hand.Back()) return true;
        if (!TapAButton(window)) bot.Hand.TapAt(Vector2.Zero, $"the middle of {window.Type}");
        return true;
    }

    bool TapAnywhere(TapToContinue prompt) => bot.Hand.Reach(prompt.Node) != null && bot.Hand.Tap(prompt);

    bool TapAButton(BaseWindow window)
    {
        var buttons = window.All<Button>().FindAll(button => button is not VideoButton && bot.Hand.Reach(button.Node) != null);
        var close = _tries < CloseButtonFirst ? buttons.Find(static button => button.Node.Name.Contains("close", StringComparison.OrdinalIgnoreCase)) : null;
        return buttons.Count > 0 && bot.Hand.Tap(close ?? buttons[bot.Random.Range(0, buttons.Count)]);
    }
}
