using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Player;

// Energy comes back point by point until it reaches the limit, also while the game is closed. Rewards may go beyond.
public sealed partial class BaseData
{
    const int Interval = ConstData.kRecoverSecondsPerPoint;

    int Energy
    {
        get => mPlayerMoney.GetValueOrDefault(AttrType.energy);
        set => mPlayerMoney[AttrType.energy] = value;
    }

    /// <summary>Where energy stops to come back by itself. A raise that is over ends here.</summary>
    public int EnergyLimit
    {
        get
        {
            if (EnergyMaxTime > Time.Now) return ConstData.kRecoverMaxEnergy + ConstData.kEnergyRaisedCapAdd;
            if (EnergyMaxTime != default)
            {
                EnergyMaxTime = default;
                if (Energy >= ConstData.kRecoverMaxEnergy) NextRecoverEnergy = default;
            }
            return ConstData.kRecoverMaxEnergy;
        }
    }

    /// <summary>Sets the clock of the next point after the energy has changed.</summary>
    public void OnEnergyChanged(int change)
    {
        var now = Time.Now;
        if (Energy > EnergyLimit)
        {
            if (NextRecoverEnergy > now) NextRecoverEnergy = default;
        }
        else if (NextRecoverEnergy < now)
        {
            // What has passed of the present interval since the last of these points fell due.
            var passed = (now - NextRecoverEnergy).TotalSeconds - (change - 1.0) * Interval;
            NextRecoverEnergy = now.AddSeconds(Interval - Math.Truncate(Math.Clamp(passed, 0, Interval - 1)));
        }
    }

    /// <summary>Points that are due by now, up to the limit.</summary>
    public int DueEnergy()
    {
        var now = Time.Now;
        if (NextRecoverEnergy > now || Energy >= EnergyLimit) return 0;
        var due = Math.Floor((now - NextRecoverEnergy).TotalSeconds / Interval) + 1;
        return (int)Math.Min(due, EnergyLimit - Energy);
    }

    /// <summary>Adds what came back while the game was closed.</summary>
    public void CatchUpEnergy()
    {
        AcceptClock();
        var due = DueEnergy();
        if (due == 0) return;
        Energy += due;
        NextRecoverEnergy = Energy >= EnergyLimit ? default : NextRecoverEnergy.AddSeconds((double)due * Interval);
    }

    /// <summary>The next point comes after a whole interval.</summary>
    public void StartInterval() => NextRecoverEnergy = Time.Now.AddSeconds(Interval);

    /// <summary>After the clock was set back nobody waits longer than an interval.</summary>
    public void AcceptClock()
    {
        if (NextRecoverEnergy > Time.Now.AddSeconds(Interval)) StartInterval();
    }

    /// <summary>Raises the limit for some days more.</summary>
    public void RaiseEnergyLimit(int days)
    {
        var now = Time.Now;
        EnergyMaxTime = (EnergyMaxTime > now ? EnergyMaxTime : now).AddDays(days);
        if (Energy is >= ConstData.kRecoverMaxEnergy and < ConstData.kRecoverMaxEnergy + ConstData.kEnergyRaisedCapAdd && NextRecoverEnergy < now)
            StartInterval();
    }

    /// <summary>Gems for the next energy: nothing for the first ever, then twice as much each time until the next day.</summary>
    public int EnergyPrice => mLastGemBuyEnergyTimes < 0 ? 0
        : ConstData.kBuyEnergyCostGem << (HasBoughtEnergyToday ? Math.Min(mLastGemBuyEnergyTimes, ConstData.kMaxRefreshByGemCostTimes) : 0);

    /// <summary>Whether energy was bought today, other than the first one ever.</summary>
    public bool HasPaidEnergyToday => HasBoughtEnergyToday && mLastGemBuyEnergyTimes > 0;

    bool HasBoughtEnergyToday => Days.IsToday(mLastGemBuyEnergyClock);

    public void CountEnergyPurchase()
    {
        mLastGemBuyEnergyTimes = mLastGemBuyEnergyTimes < 0 ? 0 : HasBoughtEnergyToday ? mLastGemBuyEnergyTimes + 1 : 1;
        mLastGemBuyEnergyClock = Time.Now;
    }
}
