namespace Tarnmere.Game.Core.Services;

/// <summary>
/// Whether the player lets the game report anything. Until the player has decided, consent counts as denied.
/// </summary>
public static class GDPRSetting
{
    /// <summary>What the player agreed to, a digit for each purpose, as consent forms keep it. The first one counts here.</summary>
    const string Purposes = "IABTCF_PurposeConsents";

    /// <summary>The decision last forwarded to the services: 1 granted, 0 denied.</summary>
    const string Forwarded = "GDPRSettingSetConsent";

    public static bool IsGranted => Host.Current.Preferences.GetString(Purposes).StartsWith('1');

    internal static bool IsDecided => Host.Current.Preferences.GetString(Purposes) != "";

    internal static void Decide(bool isGranted) => Host.Current.Preferences.Set(Purposes, isGranted ? "1" : "0");

    /// <summary>Forwards a new decision to the services, once they run.</summary>
    public static void SetConsent()
    {
        var preferences = Host.Current.Preferences;
        if (!AnalyticsManager.Inst.isAvailable || !IsDecided) return;
        var decision = IsGranted ? 1 : 0;
        if (preferences.GetInt(Forwarded, missing: -1) == decision) return;
        AnalyticsManager.Inst.SetConsent(IsGranted);
        AttributionManager.Inst.SetConsent(IsGranted);
        preferences.Set(Forwarded, decision);
    }
}
