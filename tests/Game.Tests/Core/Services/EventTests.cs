using Tarnmere.Game.Core.Services;

namespace Tarnmere.Game.Tests.Core.Services;

public sealed class EventTests : EngineFixture
{
    const string Purposes = "IABTCF_PurposeConsents", Forwarded = "GDPRSettingSetConsent";

    [Theory]
    [InlineData(0, "1", false)]
    [InlineData(1, "", false)]
    [InlineData(1, "0111", false)]
    [InlineData(1, "1000", true)]
    public void EventsAreWrittenOnlyWhenTheLogIsOnAndThePlayerAgrees(int log, string purposes, bool isWritten)
    {
        Host.Preferences.Set("EventLog", log);
        Host.Preferences.Set(Purposes, purposes);
        AnalyticsManager.LogEventWithPara(AnalyticsEventName.MinerGetMoneyByGem, AnalyticsEventName.MergeID, "35");
        AttributionManager.SendEvent("af_Level_5");
        Assert.Equal(isWritten ? ["Info: Analytics: CostGem_MinerGetMoney MergeID=35", "Info: Attribution: af_Level_5"] : [], Logged);
    }

    [Fact]
    public void ADecisionIsForwardedOnceInTheRunInWhichItWasMade()
    {
        Host.Preferences.Set("EventLog", 1);
        AnalyticsManager.Inst.Init();
        Assert.Empty(Logged);
        Assert.False(Host.Preferences.Has(Forwarded));

        foreach (var (purposes, decision) in new[] { ("01", 0), ("10", 1), ("0", 0) })
        {
            Logged.Clear();
            Host.Preferences.Set(Purposes, purposes);
            GDPRSetting.SetConsent();
            GDPRSetting.SetConsent();
            var word = decision == 1 ? "granted" : "denied";
            Assert.Equal([$"Info: Analytics: consent {word}", $"Info: Attribution: consent {word}"], Logged);
            Assert.Equal(decision, Host.Preferences.GetInt(Forwarded, -1));
        }
    }

    [Fact]
    public void ADecisionMadeBeforeAnalyticsRunsIsForwardedWhenItDoes()
    {
        Host.Preferences.Set(Purposes, "0");
        GDPRSetting.SetConsent();
        Assert.False(Host.Preferences.Has(Forwarded));
        var isDone = false;
        AnalyticsManager.Inst.Init(() => isDone = true);
        Assert.True(isDone && AnalyticsManager.Inst.isAvailable);
        Assert.Equal(0, Host.Preferences.GetInt(Forwarded, -1));
    }
}
