using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Items;

/// <summary>
/// A machine that makes products from ingredients. It is empty, being filled, at work, or holds a product that waits to be
/// taken out; only an empty one merges.
/// </summary>
[Serializable]
public partial class MergeMakerData : MergeData
{
    [NonSerialized] public MakeMachineTableData? mMakeMachineTableData;

    /// <summary>The ingredients inside, in the order in which they came; null or empty when there are none.</summary>
    public List<MergeData>? mDatasInKitch;
    public DateTime FinishMakeTime;

    /// <summary>The finished product, until it is taken out.</summary>
    public MergeData? mProduction;
    public bool mIsWorking;
    [NonSerialized] RecipeTableData? mCurRecipe;

    /// <summary>Seconds that <see cref="MCurRecipe"/> takes here.</summary>
    [NonSerialized] public float MakingTime;

    /// <summary>The recipe that the ingredients match exactly; after a making, the one that was made.</summary>
    public RecipeTableData? MCurRecipe
    {
        get => mCurRecipe;
        set
        {
            mCurRecipe = value;
            if (value != null) MakingTime = mMakeMachineTableData!.WorkTimeRate * value.MakingTime;
        }
    }

    bool HasIngredients => mDatasInKitch is { Count: > 0 };

    public override bool InitFromSave()
    {
        if (!base.InitFromSave() || mBaseTableData is not MakeMachineTableData row) return false;
        mMakeMachineTableData = row;
        // Ingredients are ordinary items, and a product is new. A broken save may hold anything, even a maker inside itself.
        mDatasInKitch?.RemoveAll(static d => d is not MergeNormalData);
        if (mProduction is MergeMakerData inner) mProduction = MergeDataFactory.CreateById(inner.ID);
        foreach (var item in mDatasInKitch ?? []) item.InitFromSave();
        mProduction?.InitFromSave();
        MCurRecipe = FindRecipe();
        NeedUpdate = mIsWorking;
        if (mIsWorking && (IsFree || FinishMakeTime <= Time.Now)) DoMakeFinish();
        return true;
    }

    public override bool IsMakeMachine() => IsWorkable();
    public override bool IsWorkable() => mMakeMachineTableData is { WorkTimeRate: > 0 };
    public override bool CanMerge() => base.CanMerge() && !HasSthInKichen();
    public override bool HasSthInKichen() => IsMakeMachine() && (HasIngredients || mProduction != null);
    public override List<MergeData>? GetDataKitchens() => mIsWorking ? null : mDatasInKitch;
    public List<MergeData>? GetMergesInKitchen() => mDatasInKitch;

    /// <summary>Whether an ingredient may be put in now, if it fits.</summary>
    public bool CanPutIn() => !mIsWorking && mProduction == null;

    /// <summary>Whether the maker holds such an item as ingredient or product.</summary>
    /// <param name="includeMaking">Whether what it is making counts too.</param>
    public bool HasInKichen(int id, bool includeMaking) => CountInKitchen(id, includeMaking) > 0;

    /// <summary>How many it holds.</summary>
    /// <inheritdoc cref="HasInKichen"/>
    public int CountInKitchen(int id, bool includeMaking)
    {
        if (mIsWorking) return includeMaking && mCurRecipe?.ProductionId == id ? 1 : 0;
        var count = mProduction?.ID == id ? 1 : 0;
        for (var i = 0; i < mDatasInKitch?.Count; i++)
            if (mDatasInKitch[i].ID == id) count++;
        return count;
    }

    /// <summary>Whether an item fits a recipe together with the ingredients inside.</summary>
    /// <param name="recipeData">The recipe that it would complete, or null.</param>
    public bool CheckCanAddToKitchen(MergeData? data, out RecipeTableData? recipeData)
    {
        recipeData = null;
        if (data == null || mMakeMachineTableData == null) return false;
        var ids = Ingredients();
        ids.Insert(0, data.ID);
        var fits = TableManager.Inst.HasRecipeWithIds(mMakeMachineTableData.MergeType, ids, out recipeData);
        ListPool<int>.Inst.Release(ids);
        return fits;
    }

    /// <summary>Adds an ingredient that the caller has removed from the board.</summary>
    public void AddToKitchen(MergeData data, RecipeTableData? theOnlyRecipe)
    {
        data.ClearPosTag();
        (mDatasInKitch ??= []).Add(data);
        MCurRecipe = theOnlyRecipe;
    }

    /// <summary>Removes an ingredient. Returns false when it is not inside or the maker is working.</summary>
    public bool TryRemoveFromKitchen(MergeData data)
    {
        if (mIsWorking || mDatasInKitch?.Remove(data) != true) return false;
        MCurRecipe = FindRecipe();
        MessageCenter.Inst.PublishMessage(MessageType.RemoveRawsFromKitchen);
        return true;
    }

    /// <summary>Removes and returns items that are missing from the tables. The player cannot see or move them, so they would block the maker.</summary>
    public List<MergeData> TakeOutUnknown()
    {
        List<MergeData> unknown = mDatasInKitch?.FindAll(static d => d is { IsUnknown: true }) ?? [];
        mDatasInKitch?.RemoveAll(unknown.Contains);
        if (mProduction is not { IsUnknown: true } product) return unknown;
        mProduction = null;
        return [.. unknown, product];
    }

    /// <summary>
    /// Removes ingredients of which nothing can be made since an update has changed the recipes, and returns their ids. A player who follows only the hints
    /// would not take them out.
    /// </summary>
    public List<int> TakeOutUseless()
    {
        List<int> ids = [.. (mDatasInKitch ?? []).OfType<MergeNormalData>().Select(static item => item.ID)];
        if (ids.Count == 0 || TableManager.Inst.GetMakeMachineByID(ID) is not { } row) return [];
        var fits = TableManager.Inst.HasRecipeWithIds(row.MergeType, ids, out var recipe);
        if (mIsWorking ? recipe != null : fits) return [];
        mDatasInKitch = null;
        StopWorking();
        return ids;
    }

    public override void Recycle()
    {
        base.Recycle();
        EmptyKitchen();
        mProduction?.Recycle();
        mProduction = null;
        FinishMakeTime = DateTime.MinValue;
        mIsWorking = false;
        mCurRecipe = null;
        MakingTime = 0;
        mMakeMachineTableData = null;
    }

    void EmptyKitchen()
    {
        foreach (var item in mDatasInKitch ?? []) item.Recycle();
        mDatasInKitch = null;
    }

    RecipeTableData? FindRecipe()
    {
        var ids = Ingredients();
        var recipe = ids.Count == 0 ? null : TableManager.Inst.SearchProductionInRecipe(mMakeMachineTableData!.MergeType, ids);
        ListPool<int>.Inst.Release(ids);
        return recipe;
    }

    /// <summary>The ids of the ingredients. The caller releases the pooled list.</summary>
    List<int> Ingredients()
    {
        var ids = ListPool<int>.Inst.Get();
        foreach (var item in mDatasInKitch ?? []) ids.Add(item.ID);
        return ids;
    }
}
