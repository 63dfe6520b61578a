using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Format;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Tests.Data;

public class RewardTests : CalendarFixture
{
    public RewardTests()
    {
        Write("Level", "Level | Exp | LevelRewards", "1 | 10 | 3=5", "2 | 20 | 3=6", "3 | 30 | 300101=2", "4 | 40 | ");
        Load();
    }

    static int Of(AttrType type) => Player.GetPlayerMoneyCount(type);

    [Fact]
    public void ExperienceForSeveralLevelsRaisesThemAllAndTheirRewardsFollowInTheNextFrame()
    {
        var reached = new List<int>();
        Player.LevelReached.Listen(reached.Add);
        Listen(MessageType.PlayerAttrChanged);
        Player.AddMoney(65, AttrType.exp, RefreshUI: true);
        Assert.Equal((4, 5), (Player.GetPlayerLevel(), Of(AttrType.exp)));
        Assert.Equal([2, 3, 4], reached);
        Assert.Equal(1, Heard(MessageType.PlayerAttrChanged));
        Assert.Equal(50, Of(AttrType.gem));
        Frame();
        Frame();
        Assert.Equal(61, Of(AttrType.gem));
        Assert.Equal([300101, 300101], Player.GetMergeCards());

        // Nothing is lost below the top, where more than the last level needs is cut.
        Player.AddMoney(1000, AttrType.exp, RefreshUI: false);
        Assert.Equal((4, 40), (Player.GetPlayerLevel(), Of(AttrType.exp)));
    }

    /// <summary>The game ends in the very frame in which a level was reached, before its rewards have come.</summary>
    [Fact]
    public void ALevelIsNeverSavedWithoutItsRewards()
    {
        Player.AddMoney(10, AttrType.exp, RefreshUI: false);
        Player.SavePlayerBase();
        var saved = Host.Saves.Read("PlayerBaseData.save", SaveFormat.Read<BaseData>)!.mPlayerMoney;
        Assert.Equal((2, 55), (saved[AttrType.lv], saved[AttrType.gem]));
        Frame();
        Frame();
        Assert.Equal(55, Of(AttrType.gem));
    }

    [Theory]
    [InlineData(2, 500, 1.5f, 750)]
    [InlineData(2, 5, 1.3f, 6)]
    [InlineData(3, 5, 1.5f, 55)]
    [InlineData(6, 4, 1, 4)]
    // The board game is closed, so its dice have no place to go.
    [InlineData(15, 4, 1, 0)]
    public void CountersRiseByTheirRewards(int id, int count, float goldBuff, int expected)
    {
        Player.AddRewards([new SerializeVector2(id, count)], goldBuff, refresh: false);
        Assert.Equal(expected, Of((AttrType)id));
    }

    [Fact]
    public void ItemsComeAsCards()
    {
        Player.AddRewards([new(300101, 2), new(300102, 0), new(7000, 1)], 1, refresh: false);
        Assert.Equal([7000, 300101, 300101], Player.GetMergeCards());
    }

    [Fact]
    public void APaymentWithTooLittleIsRefused()
    {
        Listen(MessageType.PrintInfo);
        Assert.False(Player.TryCostGem(51));
        Assert.False(Player.TryCostGold(1));
        Assert.Equal(2, Heard(MessageType.PrintInfo));
        Assert.True(Player.TryCostGem(50));
        Assert.Equal((0, 0), (Of(AttrType.gem), Of(AttrType.gold)));
    }

    [Fact]
    public void CountersDoNotOverflow()
    {
        Player.AddMoney(int.MaxValue, AttrType.gold, RefreshUI: false);
        Player.AddMoney(1, AttrType.gold, RefreshUI: false);
        Assert.Equal(int.MaxValue, Of(AttrType.gold));
    }
}
