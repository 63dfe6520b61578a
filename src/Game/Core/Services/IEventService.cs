namespace Tarnmere.Game.Core.Services;

/// <summary>An external service that receives events: analytics, or install attribution.</summary>
internal interface IEventService
{
    /// <summary>The player's decision, as soon as there is one and whenever it changes.</summary>
    void SetConsent(bool isGranted);

    /// <summary>Called only while consent is granted.</summary>
    void Send(string eventName, params ReadOnlySpan<EventValue> values);
}
