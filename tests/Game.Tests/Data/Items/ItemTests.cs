using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Tests.Data.Items;

public sealed class ItemTests : ItemFixture
{
    [Fact]
    public void AChestGivesItsThingsUntilItIsUsedUp()
    {
        var chest = Make<MergeNormalData>(Chest);
        for (var use = 1; use <= 3; use++)
        {
            Assert.Equal(use == 3, chest.DisappearAfterUse());
            Assert.Equal([Fish, Fish, Rice], Use(chest));
            Assert.Equal(use == 3, chest.DisappearNow());
        }
        Assert.Empty(Use(chest));
    }

    [Theory]
    // 3: one by weight. 4: all as they are. 5: a draw for each use, at once. 2: nothing.
    [InlineData(2, "")]
    [InlineData(3, "300201,0")]
    [InlineData(4, "300101,0 300201,3")]
    [InlineData(5, "300201,0 300201,0")]
    public void WhatAUseYieldsStandsInTheTable(int obtainType, string yields)
    {
        Write("NormalItem", "ID | CanUse | UseTime | ObtainType | Obtains", $"{Chest} | 1 | 2 | {obtainType} | {Fish}=0|{Rice}=3");
        Load();
        Assert.True(Make<MergeNormalData>(Chest).Use(out var yield));
        Assert.Equal(yields, string.Join(' ', yield!));
    }

    [Fact]
    public void ABuffItemStartsItsBuff()
    {
        var helper = Make<MergeNormalData>(FreeNets);
        Assert.Equal((int)AttrType.GenFreeCD, helper.GetCanAddBuffID());
        Use(helper);
        Assert.True(helper.DisappearNow());
        Assert.Equal(Time.Now.AddSeconds(600), Player.GetBuffOverTime(AttrType.GenFreeCD));
    }

    [Fact]
    public void ABubbleHoldsANewItemAndCountsDown()
    {
        var chest = Make<MergeNormalData>(Chest);
        Use(chest);
        var bubble = Watch(Assert.IsType<MergeNormalData>(MergeDataFactory.CopyToLockMergeItem(chest)));
        Assert.Equal((0, 30, false), (bubble.UsedTime, bubble.mLeftSeconds, bubble.CanMerge()));
        bubble.UpdateData(0, 29.5f);
        bubble.UpdateData(0, 1);
        bubble.UpdateData(0, 1);
        Assert.Equal(["UpdateDisappearCD", "UpdateDisappearCD", "DisappearItem"], Told);
    }

    [Fact]
    public void OnlyItemsOfTheTablesAreMade()
    {
        Assert.Null(MergeDataFactory.CreateById(Forgotten));
        Assert.Null(MergeDataFactory.CreateAliceDataById(Net));
        var tea = MergeDataFactory.CreateAliceDataById(Chest)!;
        Use(tea);
        Assert.Equal(0, tea.UsedTime);
    }
}
