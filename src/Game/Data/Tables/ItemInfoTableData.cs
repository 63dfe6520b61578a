using RedPoint;
using Tarnmere.Engine.References;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Book;

namespace Tarnmere.Game.Data.Tables;

/// <summary>What the player sees of an item or an attribute: its name, its picture, its worth and its place in the collection book.</summary>
[Table(TableManager.Folder + "ItemInfo.txt")]
public sealed class ItemInfoTableData : TableData<int>
{
    public int ID;
    [TextKey] public string NameKey = "";
    [TextKey] public string DescKey = "";

    /// <summary>Name and folder of the picture.</summary>
    [AssetAddress("Assets/AddressableAsset/MergeIcons/{1}/{0}.png")] public SerializeStrVector2 IconName;

    /// <summary>Its worth in gems.</summary>
    public int BuyPrice;

    /// <summary>The gold that selling it brings.</summary>
    public int SellPrice;

    /// <summary>The page of the collection book. 0: it is not in the book.</summary>
    public int PageInBook;

    /// <summary>The group on that page, which is the key of the group's title too.</summary>
    [TextKey] public string TitleInBook = "";

    /// <summary>1: the last of its chain.</summary>
    public int IsMaxLevel;

    /// <summary>
    /// Its state in the collection book, which alone sets it; the only mutable part of any table. An item
    /// that is new in the book lights its red dot until its gift has been taken.
    /// </summary>
    public MergeBookUnlockState State
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (PageInBook > 0) SetRedPoint();
        }
    } = MergeBookUnlockState.Lock;

    void SetRedPoint()
    {
        var path = string.Format(ConstData.kHandBookItem, PageInBook, TitleInBook, ID);
        if (State == MergeBookUnlockState.Unlock) RedPointManager.Inst.AddRedPointCount(path, 1);
        else if (State == MergeBookUnlockState.Open) RedPointManager.Inst.AddRedPointCount(path, -1, clearAll: true);
    }
}
