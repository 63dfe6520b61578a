namespace Tarnmere.Game.Core.Pools;

/// <summary>The layout that each kind of pooled view is made from.</summary>
static class PoolAddresses
{
    static readonly Dictionary<string, string> Layouts = new()
    {
        ["ColumnInLine"] = "AboutMerge/Prefabs/ColumnInLine",
        ["ColumnInProductions"] = "AboutMerge/Prefabs/ColumnInProductions",
        ["ColumnInSource"] = "AboutMerge/Prefabs/ColumnInSource",
        ["CustomerRewardTpl"] = "AboutMerge/Prefabs/CustomerRewardTpl",
        ["CustomerTpl"] = "AboutMerge/Prefabs/CustomerTpl",
        ["MergeItem"] = "AboutMerge/Prefabs/MergeItem",
        ["MergeItemInMaker"] = "AboutMerge/Prefabs/MergeItemInMakerTpl",
        ["OrderTipTpl"] = "AboutMerge/Prefabs/OrderTipTpl",
        ["OrderTpl"] = "AboutMerge/Prefabs/OrderTpl",
        ["LandingSpine"] = "AboutMerge/Prefabs/LandingSpine",
        ["ShiningSpine"] = "AboutMerge/Prefabs/ShinigSpine",
        ["TrailPartical"] = "AboutMerge/Prefabs/TrailPartical",
        ["CustomerTplOnTime"] = "TaskOnTime/Prefabs/CustomerTplOnTime",
        ["FossilAnimTpl"] = "TaskOnTime/Prefabs/FossilAnimTpl",
        ["BagItem"] = "BagWnd/Prefabs/BagItem",
        ["AquariumExpAnimTpl"] = "RewardItems/Prefabs/AquariumExpAnimTpl",
        ["GiftRewardTpl"] = "RewardItems/Prefabs/GiftRewardTpl",
        ["ShiningRewardTpl"] = "RewardItems/Prefabs/ShiningRewardTpl",
        ["EnergyAnimTpl"] = "RewardItems/Prefabs/EnergyAnimTpl",
        ["ExpAnimTpl"] = "RewardItems/Prefabs/ExpAnimTpl",
        ["GemAnimTpl"] = "RewardItems/Prefabs/GemAnimTpl",
        ["GoldAnimTpl"] = "RewardItems/Prefabs/GoldAnimTpl",
        ["NumAnimTpl"] = "RewardItems/Prefabs/NumAnimTpl",
        ["PotLidAnimTpl"] = "RewardItems/Prefabs/PotLidAnimTpl",
        ["PropAnimTpl"] = "RewardItems/Prefabs/PropAnimTpl",
        ["FishAnimTpl"] = "RewardItems/Prefabs/FishAnimTpl",
        ["BombAnimTpl"] = "RewardItems/Prefabs/BombAnimTpl",
        ["CinderellaItem"] = "CinderellaBallActivity/Prefabs/CinderellaItem",
        ["AliceItem"] = "AliceActivityCDN/Prefabs/AliceItem",
        ["MinerMoneyAnimTpl"] = "MinerGameInMerge/Prefab/MinerMoneyAnimTpl",
        ["MagicAnimTpl"] = "CinderellaInMerge/Prefab/MagicAnimTpl",
        ["AliceAnimTpl"] = "AliceInMergeCDN/Prefab/AliceAnimTpl",
        ["MonoPolyDiceAnimTpl"] = "MonoPolyInMergeCDN/Prefab/MonoPolyDiceAnimTpl",
        ["SpatulaAnimTpl"] = "KitchenOrderInMergeCDN/Prefab/SpatulaAnimTpl",
        ["DigSlotItem"] = "MinerGame/Prefabs/DiggerPart/DigSlotItem",
        ["MergeDigItem"] = "MinerGame/Prefabs/DiggerPart/MergeDigItem",
        ["CommonTrail"] = "Common/CommonTrail/CommonTrail",
        ["CinderellaTrail"] = "ActivityCommon/Prefabs/CinderellaTrail",
        ["GoldLineSpine"] = "CommonSpine/TopLineEff/TopLineEffSpine",
        ["ExpEffSpine"] = "Common/Prefabs/ExpEffSpine",
        ["BingoTpl"] = "BingoGame/Prefabs/BingoTpl",
        ["BingoOrderTpl"] = "BingoGame/Prefabs/BingoOrderTpl",
        ["ShootBubbleItem"] = "ShootBubble/Prefabs/BubbleItem",
    };

    /// <summary>Null for a kind that has no pool.</summary>
    public static string? Of(Type view) => Layouts.TryGetValue(view.Name, out var layout) ? $"Assets/AddressableAsset/{layout}.prefab" : null;
}
