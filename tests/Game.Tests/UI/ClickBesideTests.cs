using Tarnmere.Bench;
using Tarnmere.Game.Home.Glass;
using Tarnmere.Game.Tests.Home;
using Tarnmere.Game.UI;
using static Tarnmere.Game.UI.WindowType;
using BookTab = Tarnmere.Game.Home.Book.HandBookPageBtn;
using FishCard = Tarnmere.Game.Home.FishShop.BuyFishOrDecWndData;
using FishCardType = Tarnmere.Game.Home.FishShop.BuyFishOrDecWndType;

namespace Tarnmere.Game.Tests.UI;

/// <summary>Clicks on the dark around a window.</summary>
public sealed class ClickBesideTests : HomeGame
{
    /// <summary>Where only the dark is.</summary>
    static Vector2 Beside => Host.Current.Canvas.WindowSize * new Vector2(0.48f, -0.2f);

    public ClickBesideTests()
    {
        (Game.Backend.Width, Game.Backend.Height) = (1600, 1000);
        // Home raises no pop-ups while there is a glass to wipe.
        UI.mGlasses!.Node.Active = false;
    }

    /// <summary>The others are scenes, or have no button that only closes them: they wait for an answer, or hold a gift or something new.</summary>
    [Fact]
    public void ItClosesWhatCostsNothingToClose()
    {
        WindowType[] byCloseButton =
        [
            MergeInfoWnd, BagInfoWnd, MergeTaskWnd, CancelMakingWnd, GetEnergyWnd, LevelInfoWnd, SettingWnd, ConfirmWnd, BingoSubmitWnd, BuyFishOrDecWnd,
            EarnMoreGoldWnd, FishBowlDetailWnd, HandBookWnd, GiftPackWnd, EvaluateWnd, CDNWnd, TaskOnTimeWnd, CinderellaOpenWnd, CinderellaGiftWnd,
            MergePassHelpWnd, MergePassPremiumWnd, MonoployBuyDiceWnd, MonopolyHelpWnd, MonopolyGiftPackWnd, MonopolyPassWnd, MonopolyOpenWnd, AliceOpenWnd,
            AliceGiftWnd, MinerGameBuyWnd, ActivityGiftPackWnd, MinerOpenWnd, UseSicssorsWnd, KitchenOrderGameOpenWnd, KitchenOrderHelpWnd,
            KitchenOrderGameBuySpalutorWnd,
        ];
        WindowType[] byAnyClick =
        [
            GetPropWnd, ControlsLayer, MergePassLevelUpWnd, MergePassReceivePremiumWnd, MergePassGetAllRewardWnd, MonopolyGetAllRewardWnd,
        ];
        var closed = new List<WindowType>();
        foreach (var type in Enum.GetValues<WindowType>().Except([LogoWnd, HomeWnd]))
        {
            WindowSamples.Open(type);
            Game.Until(() => UI.CurWnd?.Type == type);
            Game.Run(3);
            Click(Beside);
            Game.Run(0.5);
            if (!UI.IsWndOpen(type)) closed.Add(type);
            CloseAll();
        }
        Assert.Equal((WindowType[])[.. byCloseButton.Concat(byAnyClick).Order()], closed);
    }

    [Theory]
    [InlineData(FishCardType.Buy)]
    [InlineData(FishCardType.Sell)]
    [InlineData(FishCardType.Show)]
    public void ItLeavesTheCardOfAFishWithoutDoingWhatItOffers(FishCardType mode)
    {
        var isConfirmed = false;
        UI.OpenWnd(BuyFishOrDecWnd, new FishCard(Sailor, mode, () => isConfirmed = true));
        Game.Run(1);
        Click(Beside);
        Game.Run(0.5);
        Assert.False(UI.IsWndOpen(BuyFishOrDecWnd));
        Assert.False(isConfirmed);
    }

    [Theory]
    [InlineData(0.3, 10)]
    [InlineData(0.45, 2)]
    public void APlayerWhoIsTappingDoesNotLoseAWindowThatOpensByItself(double pause, int taps)
    {
        UI.TryOpenWnd(SettingWnd);
        for (var i = 0; i < taps; i++)
        {
            Click(Beside + new Vector2(0, 30 * i));
            Game.Run(pause);
        }
        Assert.True(UI.IsWndOpen(SettingWnd));
        Game.Run(0.4);
        // On the other side, where the languages wait out of sight.
        Click(Beside * new Vector2(-1, 1));
        Game.Run(0.5);
        Assert.False(UI.IsWndOpen(SettingWnd));
    }

    [Theory]
    [InlineData(NewFishWnd, true)]
    [InlineData(NewFishWnd, false)]
    [InlineData(NewFishBowlWnd, true)]
    [InlineData(NewFishBowlWnd, false)]
    public void AnyClickUnlocksWhatIsNew(WindowType type, bool isOnLock)
    {
        WindowSamples.Open(type);
        Game.Run(1);
        Click(isOnLock ? new Vector2(0, -60) : Beside);
        Game.Run(3);
        Assert.False(UI.IsWndOpen(type));
    }

    [Fact]
    public void APlayerWhoIsTappingStillSeesWhatIsNew()
    {
        Game.Run(1);
        Click(Beside);
        WindowSamples.Open(NewFishWnd);
        for (var i = 0; i < 5; i++)
        {
            Game.Run(0.3);
            Click(Beside);
        }
        Game.Run(3);
        Assert.True(UI.IsWndOpen(NewFishWnd));
    }

    [Fact]
    public void OnlyAClickThatBeginsAndEndsThereCounts()
    {
        UI.TryOpenWnd(SettingWnd);
        Game.Run(1);
        foreach (var (from, to) in new[] { (Vector2.Zero, Beside), (Beside, Vector2.Zero), (Beside, Beside + new Vector2(0, 300)) })
        {
            Point(from, isPressed: true);
            Point(to, isPressed: true);
            Point(to, isPressed: false);
            Game.Run(0.5);
            Assert.True(UI.IsWndOpen(SettingWnd), $"A drag from {from} to {to} closes it.");
        }
    }

    [Fact]
    public void WhatLooksOverTheEdgeAndGapsBelongToTheWindow()
    {
        WindowSamples.Open(ConfirmWnd);
        Game.Run(1);
        Click(new Vector2(0, 290));
        Game.Run(0.5);
        Assert.True(UI.IsWndOpen(ConfirmWnd));
        WindowSamples.Open(HandBookWnd);
        Game.Run(1);
        var tabs = new List<BookTab>();
        UI.CurWnd!.Node.CollectBelow(tabs);
        Click((tabs[0].Node.WorldPosition + tabs[1].Node.WorldPosition) / 2);
        Game.Run(0.5);
        Assert.True(UI.IsWndOpen(HandBookWnd));
    }

    void CloseAll()
    {
        for (var calm = 0; calm < 5; calm++)
        {
            Game.Until(static () => !UI.IsLoadingWnd);
            foreach (var open in Enum.GetValues<WindowType>().Where(static type => type != HomeWnd && UI.IsWndOpen(type)))
            {
                UI.CloseWndWithOutAnim(open);
                calm = 0;
            }
            Game.Run(0.01);
        }
    }

    void Click(Vector2 place)
    {
        Point(place, isPressed: true);
        Point(place, isPressed: false);
    }
}
