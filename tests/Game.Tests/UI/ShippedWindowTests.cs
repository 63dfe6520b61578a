using System.Reflection;
using Tarnmere.Engine.Layouts;
using Tarnmere.Game.UI;
using static Tarnmere.Game.UI.WindowType;

namespace Tarnmere.Game.Tests.UI;

/// <summary>The windows that the game comes with.</summary>
public sealed class ShippedWindowTests : EngineFixture
{
    readonly Dictionary<WindowType, BaseWindow?> _windows;

    public ShippedWindowTests()
    {
        Vocabulary.Current.Add(typeof(UIManager).Assembly);
        Host.Assets.OpenShipped();
        // Inactive, so that no window begins to work.
        var stage = new Node("stage", Root) { Active = false };
        _windows = Enum.GetValues<WindowType>()
            .ToDictionary(static type => type, type => Host.Assets.Load<Template>(WindowTypes.AddressOf(type))?.Create(stage).Get<BaseWindow>());
    }

    [Fact]
    public void EveryTypeHasALayoutWithAClassOfItsOwn()
    {
        Assert.All(_windows, static window => Assert.NotNull(window.Value));
        Assert.Distinct(_windows.Values.Select(static window => window!.GetType()));
    }

    /// <summary>Many windows inherit the flag from a shared base class, where a change reaches more of them than was meant.</summary>
    [Fact]
    public void QueuedPopUpsAndTheEndsOfActivitiesBlockTheQueue()
    {
        WindowType[] queuedOnly = [BagInfoWnd, UseBuffWnd, CinderellaGiftWnd, AliceGiftWnd];
        WindowType[] blockingOnly = [CinderellaGetAllWnd, MonopolyOpenWnd, AliceGetAllWnd, MinerGameNewDigger, KitchenOrderGameOpenWnd, KitchenOrderFinishWnd];

        Assert.Equal(WindowTypes.Queued.Except(queuedOnly).Concat(blockingOnly).Order(), _windows.Keys.Where(type => _windows[type]!.NeedQueue));
    }

    /// <summary>The base class ignores the back key, so a window that forgets its override cannot be left with it.</summary>
    [Fact]
    public void OnlyWindowsThatCloseThemselvesIgnoreTheBackKey()
    {
        WindowType[] expected =
            [LogoWnd, NormalRewardWnd, FishBowlRewardWnd, EvaluateWnd, MergePassLastChanceWnd, ShootBubbleWnd, TreasureHourseWnd, MinerGameSettleWnd];

        Assert.Equal(expected, _windows.Keys.Where(type => !Overrides(type, "OnCloseWnd") && !Overrides(type, "OnClickBack")));
    }

    bool Overrides(WindowType type, string hook) =>
        _windows[type]!.GetType().GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(BaseWindow);
}
