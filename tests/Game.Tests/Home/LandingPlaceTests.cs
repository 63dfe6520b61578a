using Tarnmere.Game.Home;

namespace Tarnmere.Game.Tests.Home;

public sealed class LandingPlaceTests : HomeFixture
{
    /// <summary>Usual sizes of decorations, in the table's units.</summary>
    static readonly Vector2[] Sizes = [new(115, 102), new(112, 149), new(104, 130), new(136, 139), new(132, 155), new(138, 161), new(122, 111), new(196, 161)];

    [Theory]
    [InlineData(0, 0)]
    [InlineData(26, 0)]
    [InlineData(-160, -50)]
    public void TwentyFourDecorationsHideLittleOfOneAnotherAndLeaveTheWayFree(float laneFar, float laneFront)
    {
        var hidden = 0f;
        const int tanks = 5, count = 24;
        for (var tank = 0; tank < tanks; tank++)
        {
            var placed = new List<(Vector2 Foot, Vector2 Size)>();
            for (var i = 0; i < count; i++)
            {
                var size = Sizes[i * 5 % Sizes.Length];
                var foot = LandingPlace.Find(size, placed, new Vector2(laneFar, laneFront));
                Assert.InRange(foot.X, -192, 192);
                Assert.InRange(foot.Y, -384, 0);
                var shown = size * DecSprite.DepthScale(foot.Y);
                Assert.True(Math.Abs(foot.X - float.Lerp(laneFar, laneFront, foot.Y / -384)) > shown.X / 2 + 20, $"Number {i} stands in the way.");
                placed.Add((foot, shown));
            }
            hidden += placed.Sum(thing => HiddenShare(thing, placed)) / count / tanks;
        }
        Assert.InRange(hidden, 0, 0.2f);
    }

    /// <summary>Which part of a thing lies behind those that stand nearer, seen on a raster of 12 x 12 points.</summary>
    static float HiddenShare((Vector2 Foot, Vector2 Size) thing, List<(Vector2 Foot, Vector2 Size)> all)
    {
        const int raster = 12;
        var points = Enumerable.Range(0, raster * raster)
            .Select(i => thing.Foot + thing.Size * new Vector2((i % raster + 0.5f) / raster - 0.5f, (i / raster + 0.5f) / raster));
        return (float)points.Count(p => all.Any(o => o.Foot.Y < thing.Foot.Y && Math.Abs(p.X - o.Foot.X) < o.Size.X / 2 && p.Y < o.Foot.Y + o.Size.Y))
            / (raster * raster);
    }
}
