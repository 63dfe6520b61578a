namespace Tarnmere.Engine.Tests.Skeletons;

/// <summary>Remembers the corners of everything that was drawn.</summary>
sealed class RecordingGraphics : FakeGraphics
{
    public List<Vertex> Corners { get; } = [];

    public override void Submit(in Batch batch, ReadOnlySpan<Vertex> corners) => Corners.AddRange(corners);

    public Sprite Sprite(float width, float height) =>
        new(Create((int)width, (int)height, default, false), 0, 0, (int)width, (int)height, new Vector2(width, height));
}
