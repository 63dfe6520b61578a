namespace Tarnmere.Game.Core.Services;

/// <summary>Somebody outside the game who is told what players do: analytics, or the attribution of installs.</summary>
internal interface IEventService
{
    /// <summary>The player's decision, now and whenever it changes.</summary>
    void SetConsent(bool isGranted);

    /// <summary>Comes only while the player agrees.</summary>
    void Send(string eventName, params ReadOnlySpan<EventValue> values);
}
