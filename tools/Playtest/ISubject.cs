namespace Tarnmere.Playtest;

/// <summary>One part of the game as the bot plays it. Subjects are made anew for every visit, so their fields are its short-term memory.</summary>
/// <remarks>
/// Each Play method makes one move and returns true, or returns false to pass the turn to the next subject. A move may be a mere wait.
/// Decide from the game's state each time: the monkey may have changed anything since the last move.
/// </remarks>
interface ISubject
{
    /// <summary>Asked first, always: for what lies over windows and scenes.</summary>
    bool PlayOverlay() => false;

    /// <summary>Asked while a window is on top. One that no subject plays is left by <see cref="Subjects.WayOut"/>.</summary>
    bool PlayWindow(BaseWindow window) => false;

    /// <summary>Asked while home is free. When all pass, the bot goes to the board or ends its visit.</summary>
    bool PlayAtHome() => false;

    /// <summary>Asked while the main board is free. When all pass, the bot goes home.</summary>
    bool PlayOnBoard() => false;

    /// <summary>Lines that must read the same before a quit and after the next start, however much later that is.</summary>
    IEnumerable<string> LastingFacts() => [];
}
