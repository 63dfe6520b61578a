namespace Tarnmere.Game.Data.Items;

/// <summary>The events that an item sends to its view. The comments name the two numbers of <see cref="UIInfo"/> where they are used.</summary>
public enum UIInfoType
{
    None = 0,

    /// <summary>A generator is empty and rests: nothing, the seconds of the rest.</summary>
    OpenHardCDUI = 1,

    /// <summary>The rest ran out.</summary>
    CloseHardCDUI = 2,

    /// <summary>The rest was ended by gems or a video.</summary>
    KillAllHardCD = 3,

    /// <summary>A video made the rest shorter: nothing, the seconds left.</summary>
    KillPartofHardCD = 4,

    /// <summary>The rest goes on: the share left, the seconds left.</summary>
    UpdateHardCDUI = 5,

    /// <summary>A bubble gets older: the seconds left.</summary>
    UpdateDisappearCD = 6,

    /// <summary>A bubble is due to burst: the price in gems of what it holds.</summary>
    DisappearItem = 7,

    /// <summary>An item was used for the last time.</summary>
    DisapearAfterUse = 8,

    /// <summary>A maker works: the share left.</summary>
    DuraingMaking = 9,
    MakingFinish = 10,

    /// <summary>A maker does not work any more.</summary>
    CancalFinish = 11,

    /// <summary>The product left its maker.</summary>
    PickProduction = 12,

    /// <summary>A maker began while makers work for free.</summary>
    SpeedUpMaking = 13,

    /// <summary>Generators rest no more for a while: 1 when this one was resting.</summary>
    GetGenBuff = 14,

    /// <summary>Makers need no time for a while: 1 when this one was working.</summary>
    GetMakerBuff = 15,
    RemoveGenBuff = 16,
    RemoveMakerBuff = 17,
}
