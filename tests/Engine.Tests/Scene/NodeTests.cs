namespace Tarnmere.Engine.Tests.Scene;

public class NodeTests : EngineFixture
{
    [Fact]
    public void AChildHoldsOnToItsAnchorsWhenTheParentGrows()
    {
        var panel = new Node("panel", Root) { Size = new Vector2(200, 100) };
        var corner = new Node("corner", panel)
        {
            AnchorMin = Vector2.One, AnchorMax = Vector2.One, Size = new Vector2(20), AnchoredPosition = new Vector2(-10, -10),
        };
        var cover = new Node("cover", panel).FillParent();
        Assert.Equal(new Vector2(90, 40), corner.Position);

        panel.Size = new Vector2(400, 300);

        Assert.Equal(new Vector2(190, 140), corner.Position);
        Assert.Equal(new Vector2(400, 300), cover.Size);
    }

    [Fact]
    public void ANodeKeepsItsPlaceOnTheScreenUnderAnotherParent()
    {
        var turned = new Node("turned", Root) { Position = new Vector2(50, 20), Rotation = 90, Scale = new Vector2(2) };
        var item = new Node("item", Root) { Position = new Vector2(70, 20) };

        item.SetParent(turned);

        Assert.Equal(70, item.WorldPosition.X, 3);
        Assert.Equal(20, item.WorldPosition.Y, 3);
        Assert.Equal(-10, item.Position.Y, 3);
        Assert.Equal(0.5f, item.Scale.X, 3);
    }
}
