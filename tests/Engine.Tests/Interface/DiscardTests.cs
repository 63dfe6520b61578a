using Tarnmere.Engine.Backends.Headless;

namespace Tarnmere.Engine.Tests.Interface;

/// <summary>What a panel hides may be dropped, but nothing that shines through it.</summary>
public sealed class DiscardTests
{
    const int Size = 64;

    [Theory]
    [InlineData("opaque", true)]
    [InlineData("in a wide window", true)]
    [InlineData("hole", false)]
    [InlineData("fading", false)]
    [InlineData("turned", false)]
    public void OnlyTheOpaqueMiddleOfAPanelIsDiscarded(string panel, bool isDiscarded)
    {
        ProcessState.Reset();
        var graphics = new NotingGraphics();
        var beside = panel == "in a wide window" ? 640 : 0;
        using var host = new Host(new HeadlessBackend(768 + 2 * beside, 1280) { Graphics = graphics }, new ManualClock(), 1);
        new Node("scene", host.Root) { Size = new Vector2(100) }.Add(new Image { Color = Color.Black });
        var node = new Node("panel", host.Root) { Size = new Vector2(600, 800), Rotation = panel == "turned" ? 5 : 0 };
        node.Add(new Image { Picture = Panel(graphics, hasHole: panel == "hole") });
        node.Add(new Group { Opacity = panel == "fading" ? 0.9f : 1 });
        host.RunFrame();
        Assert.Equal(isDiscarded ? [new PixelRect(beside + 100, 256, 568, 768)] : [], graphics.Discarded);
    }

    /// <summary>A nine-slice picture with a clear corner.</summary>
    static Sprite Panel(IGraphics graphics, bool hasHole)
    {
        var pixels = new byte[Mipmaps.Length(Size, Size)];
        pixels.AsSpan(4, Size * Size * 4 - 4).Fill(255);
        if (hasHole) pixels.AsSpan((Size / 2 * Size + Size / 2) * 4, 4).Clear();
        Mipmaps.Make(pixels, Size, Size);
        var texture = graphics.Create(Size, Size, pixels, mipmaps: true);
        texture.Opacity = new OpacityMap(pixels, Size, Size);
        return new Sprite(texture, 0, 0, Size, Size, new Vector2(Size), new Edges(16, 16, 16, 16));
    }

    sealed class NotingGraphics : FakeGraphics
    {
        public List<PixelRect> Discarded { get; } = [];

        public override void Discard(PixelRect area) => Discarded.Add(area);
    }
}
