using Tarnmere.Engine.Text;
using Tarnmere.Game.UI.Widgets.Lists;

namespace Tarnmere.Game.Tests.UI.Widgets;

/// <summary>Whatever moves a long list, the player sees every cell that belongs into the view, and no garbage is made.</summary>
public sealed class EndlessListTests : WidgetFixture
{
    const int Many = 1000;

    [Fact]
    public void ThereIsNoGapAtAnySpeedAfterAnyJumpAndInAnySize()
    {
        var frame = new Node("frame", Root).Add<LateSizes>();
        var list = List<InfiniteScrollView>(700, 900, """itemWidth="130" itemHeight="84" topY="30" """);
        list.Node.SetParent(frame.Node, keepPlace: false);
        list.SetData(Many, Layout("""<label size="130 84"/>"""), static (index, cell, _) => cell.Get<Label>()!.SetNumber(index), startIndex: 500);
        for (var i = 0; i < 3000; i++)
        {
            switch (Draw(0, 11))
            {
                case 0:
                    list.Scroll.Velocity = new Vector2(0, Draw(-90_000, 90_000));
                    break;
                case 1:
                    list.JumpToIndex(Draw(0, Many), 0.1f);
                    break;
                case 2:
                    frame.Wanted = new Vector2(Draw(60, 760), Draw(50, 1400));
                    break;
                case 3:
                    (Backend.Width, Backend.Height) = (Draw(300, 900), Draw(600, 1400));
                    break;
                default:
                    // From a crawl to far more than a whole view in a frame.
                    list.Scroll.Offset += new Vector2(0, MathF.Pow(10, Draw(0, 50) / 10f) * (Draw(0, 1) * 2 - 1));
                    break;
            }
            Frame();
            AssertNoGap(list, i);
        }
        Assert.Empty(Logged);
    }

    [Theory]
    [InlineData(15, 60), InlineData(60, 400), InlineData(10, 900)]
    public void ItemsOfUnknownHeightLeaveNoGapEither(int lowest, int highest)
    {
        var list = List<VariableinfiniteScroll>(300, 700);
        var heights = Enumerable.Range(0, Many).Select(_ => Draw(lowest, highest)).ToArray();
        list.SetData(Many, Layout("""<node size="300 100"/>"""), (index, item, _) => (item.Name, item.Height) = ($"{index}", heights[index]));
        for (var i = 0; i < 2000; i++)
        {
            var reach = list.Scroll.Reach.Y;
            var way = MathF.Pow(10, Draw(0, 45) / 10f) * (Draw(0, 1) * 2 - 1);
            list.Scroll.Offset = new Vector2(0, Math.Clamp(list.Scroll.Offset.Y + way, 0, reach));
            Frame();
            var seen = list.Scroll.Content.Children.Where(c => c.Active).OrderBy(c => int.Parse(c.Name)).ToList();
            Assert.True(seen[0].BoundsIn(list.Node).Top > 349.8f, $"Step {i}: there is a gap above {seen[0].Name}.");
            Assert.True(seen[^1].BoundsIn(list.Node).Bottom < -349.8f || seen[^1].Name == $"{Many - 1}", $"Step {i}: there is a gap below {seen[^1].Name}.");
            for (var k = 1; k < seen.Count && seen[k - 1].BoundsIn(list.Node).Bottom > -350; k++)
                Assert.Equal(seen[k - 1].BoundsIn(list.Node).Bottom, seen[k].BoundsIn(list.Node).Top, 0.1f);
        }
    }

    [Theory]
    [InlineData(3), InlineData(77), InlineData(2500)]
    public void ScrollingMakesNoGarbage(float speed)
    {
        var list = List<InfiniteScrollView>(700, 900, """itemWidth="700" itemHeight="84" """);
        list.SetData(Many, Layout("""<group size="700 84"><image color="#FF8800"/><label name="text" margin="0"/></group>"""),
            static (index, cell, _) => cell[1].Get<Label>()!.SetNumber(index));
        Sweep();
        Assert.Equal(0, Allocated(Sweep));

        void Sweep()
        {
            for (var i = 0; i < 300; i++)
            {
                var reach = list.Scroll.Reach.Y;
                var way = (i + 1) * speed % (2 * reach);
                list.Scroll.Offset = new Vector2(0, way > reach ? 2 * reach - way : way);
                Frame();
            }
        }
    }

    /// <summary>Gives its child a size when all else has moved, as rows and columns do.</summary>
    sealed class LateSizes : ChildLayout
    {
        public Vector2 Wanted { get; set; } = new(700, 900);

        protected override void AddSettings(ref HashCode state) => state.Add(Wanted);
        protected override Vector2 Arrange(Rect inside) => Node[0].Size = Wanted;
    }

    static int Draw(int least, int most) => Chance.Range(least, most + 1);

    /// <summary>Every cell that the view touches is there, once, and in its place.</summary>
    static void AssertNoGap(InfiniteScrollView list, int step)
    {
        var (view, offset) = (list.Node.Size, list.Scroll.Offset.Y);
        var columns = Math.Max(1, (int)((view.X + 10) / 140));
        var seen = list.Scroll.Content.Children.Where(c => c.Active).ToDictionary(c => int.Parse(c.Get<Label>()!.Text));
        for (var index = 0; index < Many; index++)
        {
            var top = 30 + index / columns * 94 - offset;
            if (top + 84 <= 0 || top >= view.Y) continue;
            Assert.True(seen.TryGetValue(index, out var cell), $"Step {step}: {index} is missing at {offset} in {view}.");
            var left = (view.X - columns * 140 + 10) / 2 + index % columns * 140;
            var place = cell.BoundsIn(list.Node);
            Assert.True(Vector2.Distance(new Vector2(place.Left, place.Top), new Vector2(left - view.X / 2, view.Y / 2 - top)) < 0.2f,
                $"Step {step}: {index} stands at {place} with offset {offset} in {view}.");
        }
    }
}
