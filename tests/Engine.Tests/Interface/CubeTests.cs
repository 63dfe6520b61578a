namespace Tarnmere.Engine.Tests.Interface;

public class CubeTests : DrawingFixture
{
    const float Quarter = MathF.PI / 2;

    /// <summary>Turns in quarters round the axis to the right, then round the upright one.</summary>
    [Theory]
    [InlineData(0, 0, "top front")]
    [InlineData(0, 1, "top left")]
    [InlineData(0, 2, "top back")]
    [InlineData(1, 0, "back top")]
    [InlineData(-1, 0, "front bottom")]
    [InlineData(2, 0, "bottom back")]
    public void OnlySidesThatLookAtThePlayerAreSeen(int forwards, int round, string seen)
    {
        string[] names = ["top", "front", "right", "back", "left", "bottom"];
        var cube = new Node("die", Root) { Size = new Vector2(120) }.Add(new Cube
        {
            Pictures = [.. names.Select(name => new Sprite(new Texture(Host.Backend.Graphics, 8, 8, 1) { Name = name }, 0, 0, 8, 8, new Vector2(50)))],
            Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitX, forwards * Quarter) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, round * Quarter),
        });

        var quads = Draw();

        // The side on top takes the most room.
        var pictures = quads.Where(q => names.Contains(q.Texture)).GroupBy(q => q.Texture).OrderByDescending(g => g.Sum(q => q.Area)).ToList();
        Assert.Equal(seen, string.Join(' ', pictures.Select(g => g.Key)));
        Assert.All(pictures.SelectMany(g => g), q => Assert.True(cube.Node.Rect.Grow(20).Contains(Host.Canvas.ToCanvas(q.A)), $"{q} lies outside."));

        // Nearer to the eye it looks larger, and nothing of it is allocated per frame.
        var width = quads.Max(q => q.Right) - quads.Min(q => q.Left);
        cube.Lift = 200;
        quads = Draw();
        Assert.True(quads.Max(q => q.Right) - quads.Min(q => q.Left) > width * 1.1f);
        Drawn.IsKept = false;
        Assert.Equal(0, EngineFixture.Allocated(Frame));
    }
}
