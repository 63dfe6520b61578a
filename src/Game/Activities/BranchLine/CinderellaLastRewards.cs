using Tarnmere.Game.Core;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The parameter of a <see cref="BranchLineGetAllWnd"/>, which takes over both nodes.</summary>
/// <param name="fishItemGO">The main window's preview of the decoration; null when the time ran out or that window is not open.</param>
/// <param name="exploreTf">Where the board's rewards have gathered; null without a board.</param>
/// <param name="LastRewards">The board's totals, not granted yet.</param>
public readonly record struct CinderellaLastRewards(Node? fishItemGO, Node? exploreTf, List<SerializeVector2> LastRewards);
