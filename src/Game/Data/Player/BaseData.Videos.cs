using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Player;

// Each kind of help is free a few times in a life; then a video pays for it, so many times within an hour.
public sealed partial class BaseData
{
    public bool IsInFreeTimes(RVType type) => mFreeAdRecords.GetValueOrDefault(type) < ConstData.kFreeRVTimes;

    public void CountFreeUse(RVType type) => mFreeAdRecords[type] = mFreeAdRecords.GetValueOrDefault(type) + 1;

    /// <summary>Whether the next video of a kind has to wait.</summary>
    public bool IsInRVCD(RVType type)
    {
        if (!mRVRecords.TryGetValue(type, out var record) || record.usedRecords is not { } times || times.Count < VideosWithinHour(type)) return false;
        AcceptClock(times);
        return (Time.Now - times.Peek()).TotalSeconds < ConstData.kRVCDTimeSeconds;
    }

    public void CountVideo(RVType type)
    {
        var record = mRVRecords.GetValueOrDefault(type);
        record.usedTimes++;
        var times = record.usedRecords ??= new Queue<DateTime>();
        times.Enqueue(Time.Now);
        while (times.Count > VideosWithinHour(type)) times.Dequeue();
        mRVRecords[type] = record;
    }

    static int VideosWithinHour(RVType type) => type switch
    {
        RVType.OpenBubble or RVType.ReduceGenerateCD or RVType.ReduceMakerCD => ConstData.kRVTimesInCD_ReduceCD,
        RVType.GetEnergy => ConstData.kRVTimesInCD_GetEnergy,
        _ => ConstData.kRVTimesInCD_RefreshGemShop,
    };

    /// <summary>
    /// Videos that seem to come from the future were watched before the clock was set back: they count from now, so nobody waits longer than an hour.
    /// </summary>
    static void AcceptClock(Queue<DateTime> times)
    {
        var now = Time.Now;
        if (times.Peek() <= now) return;
        for (var i = times.Count; i > 0; i--)
        {
            var time = times.Dequeue();
            times.Enqueue(time > now ? now : time);
        }
    }
}
