using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Player;

// Energy recovers one point per interval up to the cap, also while the game is closed. Rewards can push it above the cap.
public sealed partial class BaseData
{
    /// <summary>The cap while a raise of it runs.</summary>
    public const int RaisedEnergyLimit = ConstData.kRecoverMaxEnergy + ConstData.kEnergyRaisedCapAdd;

    const int Interval = ConstData.kRecoverSecondsPerPoint;

    int Energy
    {
        get => mPlayerMoney.GetValueOrDefault(AttrType.energy);
        set => mPlayerMoney[AttrType.energy] = value;
    }

    /// <summary>The cap up to which energy recovers. Reading it clears an expired raise.</summary>
    public int EnergyLimit
    {
        get
        {
            if (EnergyMaxTime > Time.Now) return RaisedEnergyLimit;
            if (EnergyMaxTime != default) EndRaisedEnergyLimit();
            return ConstData.kRecoverMaxEnergy;
        }
    }

    public void EndRaisedEnergyLimit()
    {
        EnergyMaxTime = default;
        if (Energy >= ConstData.kRecoverMaxEnergy) NextRecoverEnergy = default;
    }

    /// <summary>Updates the recovery timer after the energy has changed.</summary>
    public void OnEnergyChanged(int change)
    {
        var now = Time.Now;
        if (Energy > EnergyLimit)
        {
            if (NextRecoverEnergy > now) NextRecoverEnergy = default;
        }
        else if (NextRecoverEnergy < now)
        {
            // Seconds since the last of the added points fell due.
            var passed = (now - NextRecoverEnergy).TotalSeconds - (change - 1.0) * Interval;
            NextRecoverEnergy = now.AddSeconds(Interval - Math.Truncate(Math.Clamp(passed, 0, Interval - 1)));
        }
    }

    /// <summary>The points that are due by now, up to the cap.</summary>
    public int DueEnergy()
    {
        var now = Time.Now;
        if (NextRecoverEnergy > now || Energy >= EnergyLimit) return 0;
        var due = Math.Floor((now - NextRecoverEnergy).TotalSeconds / Interval) + 1;
        return (int)Math.Min(due, EnergyLimit - Energy);
    }

    /// <summary>Adds the energy recovered while the game was closed.</summary>
    public void CatchUpEnergy()
    {
        ClampRecoveryTimer();
        var due = DueEnergy();
        if (due == 0) return;
        Energy += due;
        NextRecoverEnergy = Energy >= EnergyLimit ? default : NextRecoverEnergy.AddSeconds((double)due * Interval);
    }

    /// <summary>Restarts the recovery timer with a full interval.</summary>
    public void StartInterval() => NextRecoverEnergy = Time.Now.AddSeconds(Interval);

    /// <summary>Limits the wait to one interval, in case the clock was set back.</summary>
    public void ClampRecoveryTimer()
    {
        if (NextRecoverEnergy > Time.Now.AddSeconds(Interval)) StartInterval();
    }

    /// <summary>Raises the energy cap, or extends a running raise, by a number of days.</summary>
    public void RaiseEnergyLimit(int days)
    {
        var now = Time.Now;
        EnergyMaxTime = (EnergyMaxTime > now ? EnergyMaxTime : now).AddDays(days);
        if (Energy is >= ConstData.kRecoverMaxEnergy and < RaisedEnergyLimit && NextRecoverEnergy < now)
            StartInterval();
    }

    /// <summary>The gem price of energy. The first purchase ever is free; after that the price doubles with each purchase of a day, up to a limit.</summary>
    public int EnergyPrice => mLastGemBuyEnergyTimes < 0 ? 0
        : ConstData.kBuyEnergyCostGem << (HasBoughtEnergyToday ? Math.Min(mLastGemBuyEnergyTimes, ConstData.kMaxRefreshByGemCostTimes) : 0);

    /// <summary>Whether energy was bought today, not counting the free first purchase.</summary>
    public bool HasPaidEnergyToday => HasBoughtEnergyToday && mLastGemBuyEnergyTimes > 0;

    bool HasBoughtEnergyToday => Days.IsToday(mLastGemBuyEnergyClock);

    public void CountEnergyPurchase()
    {
        mLastGemBuyEnergyTimes = mLastGemBuyEnergyTimes < 0 ? 0 : HasBoughtEnergyToday ? mLastGemBuyEnergyTimes + 1 : 1;
        mLastGemBuyEnergyClock = Time.Today;
    }
}
