using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Skeletons;
using Tarnmere.Engine.Text;
using Tarnmere.Game.App.Developer;
using Tarnmere.Game.Board;
using Tarnmere.Game.Board.Info;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Guide;
using Tarnmere.Game.Home;
using Tarnmere.Game.Orders;
using Tarnmere.Game.Progress;
using Tarnmere.Game.Progress.Effects;
using Tarnmere.Game.Progress.Flights;
using Tarnmere.Game.Progress.Rewards;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Activities.Bingo;

/// <summary>A row, column or diagonal that a delivery has completed, with the rewards that were granted for it.</summary>
public sealed record BingoLine(IReadOnlyList<BingoItemData> Cells, bool IsDiagonal, SerializeVector2[] Rewards);
