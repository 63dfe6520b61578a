namespace Tarnmere.Game.Data.Player;

/// <summary>The steps of the forced tutorial, in three chains.</summary>
public enum ForceGuideStep
{
    MergeBoard = 0,
    UnFreezeBoat = 1,
    UnFreezeNewBoat = 2,
    ShowNewBoat = 3,
    ClickBoat1 = 4,
    ClickBoat2 = 5,
    MergeFish = 6,
    ClickSubmit = 7,
    ClickOrderView = 8,
    ShowOrderView = 9,
    FindBtnGuide = 10,

    /// <summary>The first chain is done.</summary>
    Over = 11,
    CoralGuide1 = 12,
    CoralGuide2 = 13,
    CoralGuide3 = 14,
    CoralGuide4 = 15,
    CoralGuide5 = 16,
    CoralGuide6 = 17,

    /// <summary>The coral chain is done.</summary>
    AllOver = 18,
    GetMakersFromCard = 19,
    ClickMakerOrder = 20,
    ShowMakerOrder = 21,
    DragToMaker = 22,
    ShowMakerBottom = 23,
    ClickStartMaker = 24,
    ClickSpeedUpMaker = 25,
    ClickPickUpMaker = 26,

    /// <summary>The maker chain is done, and with it the tutorial.</summary>
    FinalOver = 27,
}
