namespace Tarnmere.Engine.Skeletons;

/// <summary>What a bone takes over from its parent besides its place.</summary>
internal enum BoneFollows : byte { All, Turn, Place }

/// <summary>A joint with its set-up pose, counted from its parent. Parents stand before their children.</summary>
internal sealed record RigBone(string Name, int Parent)
{
    public Vector2 Place { get; init; }
    public float Turn { get; init; }
    public Vector2 Scale { get; init; } = Vector2.One;
    public BoneFollows Follows { get; init; }
}
