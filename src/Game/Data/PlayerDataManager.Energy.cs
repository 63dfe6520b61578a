using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    /// <summary>Raised when energy changes and little is left. An extra customer may then come to the merge scene.</summary>
    public Signal EnergyIsLow { get; } = new();

    /// <summary>Where energy stops to come back by itself.</summary>
    public int GetEnergyMaxValue() => mPlayerData.EnergyLimit;

    /// <summary>Adds what came back while the game was closed.</summary>
    public void InitFromSave() => mPlayerData.CatchUpEnergy();

    /// <summary>Adds the points that are due. True while more will come.</summary>
    public bool TryRecoverEnergy()
    {
        var due = mPlayerData.DueEnergy();
        if (due > 0) AddMoney(due, AttrType.energy, RefreshUI: true);
        return GetPlayerMoneyCount(AttrType.energy) < GetEnergyMaxValue();
    }

    /// <summary>When the next point comes back; the minimum date when none will.</summary>
    public DateTime GetNextRecoverEnergyTime()
    {
        mPlayerData.AcceptClock();
        return mPlayerData.NextRecoverEnergy;
    }

    /// <summary>Spends energy, unless it costs nothing at the moment. The caller saves.</summary>
    public void UseEnergy(int num)
    {
        if (num == 0 || IsInBuff(AttrType.FreeEnergy)) return;
        var before = GetPlayerMoneyCount(AttrType.energy);
        AddMoney(-num, AttrType.energy, RefreshUI: true);
        if (GetPlayerMoneyCount(AttrType.energy) == 0) PublishChange(AttrType.energy, 0, isShownAtOnce: true);
        // The first point after leaving the limit takes a whole interval.
        if (before >= GetEnergyMaxValue()) mPlayerData.StartInterval();
    }

    /// <summary>Raises the limit for some days more.</summary>
    public void AddEnergyMax(int day)
    {
        mPlayerData.RaiseEnergyLimit(day);
        PublishChange(AttrType.energy, 0);
    }

    /// <summary>When the raised limit ends; the minimum date when there is none.</summary>
    public DateTime GetEnergyMaxTimeEnd() => mPlayerData.EnergyMaxTime;

    public void CloseEnergyMax()
    {
        mPlayerData.EnergyMaxTime = default;
        PublishChange(AttrType.energy, 0);
    }

    /// <inheritdoc cref="Saved.BaseData.EnergyPrice"/>
    public int GetEnergyBuyGemCost() => mPlayerData.EnergyPrice;

    /// <summary>Counts energy that was bought with gems.</summary>
    public void AfterBuyEnergyByGem() => mPlayerData.CountEnergyPurchase();

    void OnEnergyChanged(int change)
    {
        mPlayerData.OnEnergyChanged(change);
        if (GetPlayerMoneyCount(AttrType.energy) <= ConstData.kGeneratExtraCustomerByEnergy) EnergyIsLow.Raise();
    }
}
