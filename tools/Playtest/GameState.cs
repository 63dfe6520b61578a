using Tarnmere.Game.App;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Home;

namespace Tarnmere.Playtest;

/// <summary>Short names for what the bot reads most. It never changes the game through them.</summary>
static class GameState
{
    public static PlayerDataManager Player => PlayerDataManager.Inst;
    public static UIManager UI => UIManager.Inst;
    public static TableManager Tables => TableManager.Inst;

    public static int Level => Player.GetPlayerLevel();
    public static int Gold => Player.GetPlayerMoneyCount(AttrType.gold);
    public static int Gems => Player.GetPlayerMoneyCount(AttrType.gem);
    public static int Energy => Player.GetPlayerMoneyCount(AttrType.energy);

    public static bool IsAtHome => Shell.inst.CurScene == SceneType.Home;

    /// <summary>The window on top, unless that is the home's own.</summary>
    public static BaseWindow? PopUp => UI.CurWnd is HomeWnd ? null : UI.CurWnd;

    /// <summary>Whether a window takes clicks. As soon as it has faded, they reach what lies below.</summary>
    public static bool TakesClicks(BaseWindow window) => window.Node.Get<Group>() is not { TakesPointer: false };

    /// <summary>The first active node below a component that has this name in its layout.</summary>
    public static Node? Part(this Component owner, string name) => FindActive(owner.Node, name);

    /// <summary>The active components of a kind below a component, in drawing order.</summary>
    public static List<T> All<T>(this Component owner) where T : class
    {
        List<T> found = [];
        owner.Node.CollectBelow(found);
        return found;
    }

    static Node? FindActive(Node node, string name)
    {
        if (!node.Active) return null;
        if (node.Name == name) return node;
        for (var i = 0; i < node.ChildCount; i++)
            if (FindActive(node[i], name) is { } found) return found;
        return null;
    }
}
