using Tarnmere.Engine.Animation;
using Tarnmere.Engine.Tests.Interface;

namespace Tarnmere.Engine.Tests.Animation;

public sealed class TrailTests : DrawingFixture
{
    [Fact]
    public void ATrailCoversTheRecentWayAndNotThatOfAnEarlierUse()
    {
        var node = new Node("spark", Root);
        node.Add(new Trail { Seconds = 0.1f });
        for (var i = 0; i < 20; i++)
        {
            Frame();
            node.Position += new Vector2(10, 0);
        }
        var quads = Draw();
        // The round head reaches half the thickness beyond the node.
        Assert.Equal(384 + 200 + 18, quads.Max(static q => q.Right), 0.1);
        Assert.InRange(quads.Min(static q => q.Left), 384 + 125, 384 + 145);

        node.Active = false;
        node.Active = true;
        node.Position = new Vector2(-300, 0);
        Assert.Empty(Draw());
    }
}
