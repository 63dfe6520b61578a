using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Progress.Flights;

namespace Tarnmere.Game.Tests.Progress;

public sealed class ItemFlightTests : TopBarFixture
{
    [Fact]
    public void ItemsReportOneByOneWhereTheyWereWantedButNotToADestroyedTarget()
    {
        var (shelf, gone) = (new Node("shelf", Root) { Position = new Vector2(200, 300) }, new Node("gone", Root));
        var landed = new List<Vector2>();
        AnimHelper.DoGetPropsItemAnim(300101, Root, shelf, icon => landed.Add(icon.Node.Position), 5, 3, 0.3f, 0.6f);
        AnimHelper.DoGetPropsItemAnim(300101, Root, gone, icon => landed.Add(icon.Node.Position), 5, 3, 0.3f, 0.6f);
        gone.Destroy();
        Run(1.1);
        Assert.Single(landed);
        Run(0.5);
        Assert.Equal(3, landed.Count);
        Assert.All(landed, place => Assert.Equal(0, Vector2.Distance(shelf.Position, place), 0.01f));
        Assert.False(UI.InTplAnimRunning);
        // The next one to fly begins with the size of its layout, not with that of these items.
        Assert.Equal(new Vector2(102), ObjectPool<PropAnimTpl>.Inst.Get(Root)!.mIcon.Node.Size);
    }
}
