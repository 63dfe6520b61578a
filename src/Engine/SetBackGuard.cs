using System.Globalization;
using Tarnmere.Engine.Storage;

namespace Tarnmere.Engine;

/// <summary>
/// Keeps <see cref="Time.Now"/> from going back. While the machine's clock is behind the latest time seen, the game's time runs on
/// from there, so nothing ends early or is paid twice. A clock that stays behind for two days is taken as the right one.
/// </summary>
/// <remarks>Only then do rules meet saved times that lie ahead; each of them sees to it that such a time locks nothing.</remarks>
public sealed class SetBackGuard
{
    const string LatestKey = "ClockLatest", BehindSinceKey = "ClockBehindSince";

    /// <summary>Time servers correct a clock by a few seconds now and then.</summary>
    static readonly TimeSpan Tolerance = TimeSpan.FromMinutes(1);

    static readonly TimeSpan Timeout = TimeSpan.FromDays(2);

    readonly IClock _clock;
    readonly Preferences _preferences;
    DateTime _latest;

    /// <summary>By the machine's clock; null while that is not behind.</summary>
    DateTime? _behindSince;

    /// <summary>The clock at the last reading.</summary>
    (DateTime Now, double Seconds) _last;

    public SetBackGuard(IClock clock, Preferences preferences)
    {
        (_clock, _preferences) = (clock, preferences);
        _latest = Load(LatestKey) ?? default;
        _behindSince = Load(BehindSinceKey);
        _last = (clock.Now.DateTime, clock.Seconds);
    }

    internal DateTime Read()
    {
        var (now, seconds) = (_clock.Now.DateTime, _clock.Seconds);
        var passed = TimeSpan.FromSeconds(seconds - _last.Seconds);
        var jump = now - _last.Now - passed;
        _last = (now, seconds);
        if (now >= _latest || _latest - now < Tolerance && now.Date == _latest.Date)
        {
            _behindSince = null;
            if (now > _latest) _latest = now;
            return now;
        }
        // Time skipped by setting the clock during play does not count as waited.
        if (jump > Tolerance) _behindSince += jump;
        if (_behindSince == null || _behindSince > now) _behindSince = now;
        if (now - _behindSince < Timeout) return _latest += passed;
        _behindSince = null;
        return _latest = now;
    }

    /// <summary>Stores what the next start needs. Called with every save, so no saved time lies ahead of it.</summary>
    public void Save()
    {
        Read();
        _preferences.Set(LatestKey, _latest.ToString("O", CultureInfo.InvariantCulture));
        if (_behindSince is { } since) _preferences.Set(BehindSinceKey, since.ToString("O", CultureInfo.InvariantCulture));
        else _preferences.Delete(BehindSinceKey);
    }

    DateTime? Load(string key) =>
        DateTime.TryParseExact(_preferences.GetString(key), "O", CultureInfo.InvariantCulture, DateTimeStyles.None, out var time) ? time : null;
}
