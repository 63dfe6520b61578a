using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Progress.Buffs;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Uses coins, buffs and chests as soon as there is room for what they give.</summary>
sealed class Pickups(Bot bot) : ISubject
{
    public bool PlayOnBoard() =>
        bot.Plan.Items.Find(static item => item.MData is MergeNormalData { mNormalTableData: { CanUse: 1 } row } && CellsNeeded(row) <= BoardPlan.FreeCells)
            is { } usable && bot.TapItem(usable, "to use it");

    public bool PlayWindow(BaseWindow window) => window is UseBuffWnd && bot.Hand.Tap(window.Part("mGetBtn"));

    static int CellsNeeded(NormalItemTableData row) => row.ObtainType switch
    {
        1 => row.Obtains!.Sum(static obtain => obtain.y),
        3 => 1,
        5 => row.UseTime,
        _ => 0,
    };
}
