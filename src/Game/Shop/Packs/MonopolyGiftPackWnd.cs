using Tarnmere.Engine.Layouts;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Shop.Packs;

/// <summary>The gift pack of the board game, at a stall of the fair.</summary>
public sealed class MonopolyGiftPackWnd : GiftPackWndBase
{
    [DataSet("dice")]
    void ShowDice() => ShowSample(WindowType.MonopolyGiftPackWnd, 801);
}
