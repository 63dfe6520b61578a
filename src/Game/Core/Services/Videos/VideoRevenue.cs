using System.Globalization;

namespace Tarnmere.Game.Core.Services.Videos;

/// <summary>
/// Reports video revenue to analytics and attribution: every view, the view count at some marks, and sums whenever they
/// reach their threshold. Without the player's consent nothing is counted.
/// </summary>
internal static class VideoRevenue
{
    const string ViewsKey = "af_RV_", Currency = "USD", Kind = "RewardVideo";

    /// <summary>Each sum is reset once it has been reported. They are stored in the preferences under their names.</summary>
    static readonly (string Key, float Threshold)[] Sums =
    [
        ("Total_Ads_Revenue_001", 0.01f),
        ("Total_Ads_Revenue_002", 0.02f),
        ("Total_Ads_Revenue_003", 0.03f),
        ("Total_Ads_Revenue_005", 0.05f),
        ("Total_Ads_Revenue_01", 0.1f),
    ];

    public static void OnPaidEventCallback(double revenue, string network, string unit)
    {
        if (!GDPRSetting.IsGranted) return;
        ReadOnlySpan<EventValue> view = [new("content_type", Kind), new("value", revenue), new("currency", Currency)];
        AnalyticsManager.LogEvent("OnPaidEvent", view);
        AnalyticsManager.LogEvent("ad_impression", view);
        foreach (var (key, threshold) in Sums) AddTo(key, threshold, revenue);
        AttributionManager.SendEvent(
            "ad_revenue", new("network", network), new("currency", Currency), new("revenue", revenue), new("ad_unit", unit), new("ad_type", Kind));
        CountView();
    }

    static void AddTo(string key, float threshold, double revenue)
    {
        var sum = Read(key) + revenue;
        if (sum >= threshold)
        {
            AnalyticsManager.LogEvent(key, new("value", sum), new("currency", Currency));
            sum = 0;
        }
        Write(key, sum);
    }

    static void CountView()
    {
        var views = Read(ViewsKey) + 1;
        Write(ViewsKey, views);
        if (views <= 20 || views <= 60 && views % 5 == 0) AttributionManager.SendEvent(string.Create(CultureInfo.InvariantCulture, $"{ViewsKey}{views}"));
    }

    static double Read(string key) =>
        double.TryParse(Host.Current.Preferences.GetString(key), CultureInfo.InvariantCulture, out var number) && double.IsFinite(number) ? number : 0;

    static void Write(string key, double number) => Host.Current.Preferences.Set(key, number.ToString(CultureInfo.InvariantCulture));
}
