namespace Tarnmere.Engine.Tests.Scene;

public class NodeTests : EngineFixture
{
    [Fact]
    public void AChildHoldsOnToItsAnchorsWhenTheParentGrows()
    {
        var panel = new Node("panel", Root) { Size = new Vector2(200, 100) };
        var corner = new Node("corner", panel)
        {
            AnchorMin = Vector2.One,
            AnchorMax = Vector2.One,
            Size = new Vector2(20),
            AnchoredPosition = new Vector2(-10, -10),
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
    [Fact]
    public void AMirroredParentTurnsItsChildrenTheOtherWay()
    {
        var mirrored = new Node("mirrored", new Node("turned", Root) { Rotation = 20 }) { Scale = new Vector2(-2, 2), Rotation = 10 };
        var item = new Node("item", mirrored) { Rotation = 40, Position = new Vector2(3, 4) };
        var before = item.World;
        foreach (var parent in (Node[])[Root, mirrored, mirrored.Parent!])
        {
            item.SetParent(parent);
            var (m, w) = (before, item.World);
            foreach (var (a, b) in new[] { (m.M11, w.M11), (m.M12, w.M12), (m.M21, w.M21), (m.M22, w.M22), (m.M31, w.M31), (m.M32, w.M32) })
                Assert.Equal(a, b, 4);
        }
    }

    [Fact]
    public void ANodeMayMoveBetweenActiveAndInactiveParents()
    {
        var shown = new Node("shown", Root);
        var hidden = new Node("hidden", Root) { Active = false };
        var item = new Node("item", shown);
        var seen = item.Add<Counter>();
        item.SetParent(Root);
        Assert.Equal((1, 0), (seen.TimesOn, seen.TimesOff));
        item.SetParent(hidden);
        item.SetParent(null);
        Assert.Equal((1, 1), (seen.TimesOn, seen.TimesOff));
        item.SetParent(shown);
        Assert.Equal((2, 1), (seen.TimesOn, seen.TimesOff));
        Assert.Throws<InvalidOperationException>(() => shown.SetParent(item));
        hidden.DestroyNow();
        Assert.Throws<InvalidOperationException>(() => item.SetParent(hidden));
    }

    sealed class Counter : Component
    {
        public int TimesOn, TimesOff;
        protected override void OnEnable() => TimesOn++;
        protected override void OnDisable() => TimesOff++;
    }
}
