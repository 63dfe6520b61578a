namespace Tarnmere.Game.Core.Services;

/// <summary>Reports the player's milestones to install attribution. Without the player's consent nothing is sent.</summary>
public sealed class AttributionManager
{
    static readonly Holder<AttributionManager> Instance = new(static () => new AttributionManager());

    readonly IEventService _service = new EventLog("Attribution");

    public static AttributionManager Inst => Instance.Value;

    /// <summary>"af_Level_5", "af_Taskcompleted_35", "af_RV_20" ...</summary>
    public static void SendEvent(string eventName, params ReadOnlySpan<EventValue> values)
    {
        if (GDPRSetting.IsGranted) Inst._service.Send(eventName, values);
    }

    internal void SetConsent(bool isGranted) => _service.SetConsent(isGranted);
}
