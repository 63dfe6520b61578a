using System.Globalization;
using System.Text;

namespace Tarnmere.Game.Core.Services;

/// <summary>
/// Stands in for a service: nothing leaves this machine. Events are lines in the game's own log, and only while the
/// setting "EventLog" is 1.
/// </summary>
internal sealed class EventLog(string title) : IEventService
{
    const string Setting = "EventLog";

    public static bool IsOn => Host.Current.Preferences.GetInt(Setting) > 0;

    public void SetConsent(bool isGranted)
    {
        if (IsOn) Log.Info($"{title}: consent {(isGranted ? "granted" : "denied")}");
    }

    public void Send(string eventName, params ReadOnlySpan<EventValue> values)
    {
        if (!IsOn) return;
        var line = new StringBuilder($"{title}: {eventName}");
        foreach (var (name, value) in values) line.Append(CultureInfo.InvariantCulture, $" {name}={value}");
        Log.Info(line.ToString());
    }
}
