using Tarnmere.Game.Board;
using Tarnmere.Game.Board.Bottom;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Fills the makers for the orders, starts them and takes their products out.</summary>
sealed class Makers(Bot bot) : ISubject
{
    public bool PlayOnBoard() => bot.Plan.Items.Where(static item => item.MData!.IsMakeMachine()).OrderByDescending(static item => item.MData!.ID).Any(Tend);

    bool Tend(MergeItem view)
    {
        var maker = (MergeMakerData)view.MData!;
        if (maker.mIsWorking) return false;
        if (maker.mProduction != null) return BoardPlan.FreeCells > 0 && bot.TapItem(view, "for its product");
        foreach (var recipe in bot.Plan.ReadyRecipes.Where(recipe => recipe.MakeMachineType == maker.mBaseTableData!.MergeType))
        {
            if (StillToPutIn(maker, recipe) is not { } ingredients) continue;
            return ingredients is [var next, ..] ? bot.DragItem(next, view.Node, $"into the maker {maker.ID}") : Press(view, static bar => bar.mMakeBtn.Node);
        }
        // No order wants what is inside.
        return maker.HasSthInKichen() && BoardPlan.FreeCells > 0 && Press(view, static bar => bar.Part("mRemoveBtn"));
    }

    /// <summary>Null when the maker holds something else, or an ingredient is not on the board.</summary>
    List<MergeItem>? StillToPutIn(MergeMakerData maker, RecipeTableData recipe)
    {
        List<int> missing = [.. recipe.RawProps!];
        if (maker.mDatasInKitch?.TrueForAll(inside => missing.Remove(inside.ID)) == false) return null;
        var found = bot.Plan.Items.FindAll(item => missing.Remove(item.MData!.ID));
        return missing.Count == 0 ? found : null;
    }

    bool Press(MergeItem maker, Func<KitchenUI, Node?> button) =>
        maker.isSelecting ? bot.Hand.Tap(button(MergeShell.Inst!.mBotUI!.mKitchen)) || bot.Wait() : bot.TapItem(maker, "to select it");
}
