using Tarnmere.Game.Board;
using Tarnmere.Game.Board.Sections;

namespace Tarnmere.Game.Tests.Board.Panels;

public sealed class SectionTests : PanelTest
{
    AssembleItem NewHost() => new Node("host", Game.Game.Host.Root).Add<AssembleItem>();

    [Fact]
    public void EveryKindHasItsTemplateAndComesBackFromItsPoolAsNew()
    {
        var kinds = typeof(UISection).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(UISection)) && !type.IsAbstract).ToList();
        Assert.Equal(20, kinds.Count);
        foreach (var kind in kinds)
        {
            var host = NewHost();
            UISection Add() => (UISection)typeof(AssembleItemExtern).GetMethod("AddSection")!.MakeGenericMethod(kind).Invoke(null, [host, null])!;
            var section = Add();
            Assert.Same(section, Add());
            section.Recycle(static () => Assert.Fail("The host was recycled before the exit ended."));
            Game.Run(0.1);
            host.Recycle(null);
            Assert.False(section.mTf!.InScene);

            Assert.Same(section, Add());
            Game.Run(1.2);
            Assert.Equal((host.Node, Vector2.One, true, false), (section.mTf.Parent, section.mTf.Scale, section.mTf.InScene, section.IsRecycling));
        }
    }

    [Fact]
    public void AnExitRemovesTheSectionUnlessItIsWantedAgain()
    {
        Check<BubbleSection>();
        Check<BuffDownSection>();
        Check<FindOutSection>();
        Check<SlotBoxSection>();
        Check<SlotFreezeSection>();
        Check<SlotLockSection>();

        void Check<T>() where T : UISection, new()
        {
            var (cell, gone) = (Game.Cell(2, 2), 0);
            var section = cell.AddSection<T>();
            cell.RecycleSection<T>(() => gone++);
            Game.Run(0.1);
            cell.AddSection<T>();
            Game.Run(1.5);
            Assert.Equal((0, section, cell.Node, Vector2.One), (gone, cell.GetSection<T>(), section.mTf!.Parent, section.mTf.Scale));

            cell.RecycleSection<T>(() => gone++);
            // What an item does when it comes to rest must not bring back what is leaving.
            cell.ShowSections();
            Game.Run(1.5);
            Assert.Equal((1, null), (gone, cell.GetSection<T>()));
        }
    }

    [Fact]
    public void APartialSkipHoldsTheClockUntilItJumps()
    {
        var clock = NewHost().AddSection<CDSection>();
        var fill = Shown(clock.mTf!, "fill")!.Get<Image>()!;
        clock.SetData(0.25f);
        clock.KillPartofCD(null);
        Game.Run(0.3);
        clock.SetData(0.5f);
        Assert.Equal(0.75f, fill.Fill);
        Game.Run(0.2);
        clock.SetData(0.5f);
        Assert.Equal(0.5f, fill.Fill);
    }
}
