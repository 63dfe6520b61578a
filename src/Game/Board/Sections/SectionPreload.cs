using Tarnmere.Game.Board.Bag;

namespace Tarnmere.Game.Board.Sections;

/// <summary>Creates the sections that most boards show, so that their first use loads nothing in the middle of play.</summary>
public static class SectionPreload
{
    public static void Run()
    {
        Park<BagCoverSection>();
        Park<BagSlotLockSection>();
        Park<BgSection>();
        Park<BubbleSection>();
        Park<CDSection>();
        Park<CheckSection>();
        Park<EnergySection>();
        Park<HighestSection>();
        Park<MakerBgSection>();
        Park<MakerFinishTagSection>();
        Park<MakerRotateSection>();
        Park<MakerSliderSection>();
        Park<MakerSpeedUpSection>();
        Park<MakerUnReadySection>();
        Park<MakerWorkingSection>();
        Park<SlotFreezeSection>(2);
        Park<SlotLockSection>();
        Park<SlotBoxSection>();
    }

    static void Park<T>(int count = 1) where T : UISection, new()
    {
        if (count == 0) return;
        var section = SectionPool<T>.Inst.Get(Host.Current.Root);
        Park<T>(count - 1);
        SectionPool<T>.Inst.Release(section);
    }
}
