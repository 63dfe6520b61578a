namespace Tarnmere.Game.Guide;

/// <summary>
/// The hints. Those up to <see cref="GetEnergy"/> follow an event, the others appear while the player is idle. Those up to
/// <see cref="OpenBubble"/> explain a free use, which the player has to try; all others can be ignored.
/// </summary>
public enum WeakGuideType
{
    None = 0,
    ReduceGenCD = 1,
    ReduceMakerCD = 2,
    ClickBubble = 3,
    OpenBubble = 4,
    UseMaker = 5,
    GetEnergy = 6,
    GuideSubmit = 7,
    PickFromMaker = 8,
    DropInMaker = 9,
    ClickGenerator = 10,
    ClickFishOrDec = 11,
    DragToStorage = 12,
    ClickMergeCard = 13,
}
