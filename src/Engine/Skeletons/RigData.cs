namespace Tarnmere.Engine.Skeletons;

/// <summary>
/// A figure that can be animated: bones, pictures in their drawing order, skins and named animations.
/// It never changes; any number of <see cref="RigView"/>s play it at once.
/// </summary>
public sealed class RigData
{
    internal RigData(RigFile file) => File = file;

    /// <summary>The statements it was made from, for rigs that use it as their template.</summary>
    internal RigFile File { get; }

    public string Name => File.Name;

    /// <summary>Width and height in canvas units.</summary>
    public Vector2 Size { get; internal init; }

    /// <summary>Where the rig's zero lies in its size, as fractions from the lower left corner.</summary>
    public Vector2 Origin { get; internal init; }

    /// <summary>Seconds of the cross-fade between two animations.</summary>
    public float Mix { get; internal init; }

    public IReadOnlyList<RigAnimation> Animations { get; internal init; } = [];

    internal RigPicture[] Pictures { get; init; } = [];
    internal RigBone[] Bones { get; init; } = [];
    internal RigSlot[] Slots { get; init; } = [];
    internal RigSkin[] Skins { get; init; } = [];

    public IEnumerable<string> SkinNames => Skins.Select(s => s.Name);

    /// <summary>An animation by name, or null.</summary>
    public RigAnimation? Find(string animation)
    {
        for (var i = 0; i < Animations.Count; i++)
            if (Animations[i].Name == animation) return Animations[i];
        return null;
    }

    /// <summary>Seconds of an animation; 0 when there is none of that name.</summary>
    public float LengthOf(string animation) => Find(animation)?.Length ?? 0;

    /// <summary>
    /// The same rig with another picture, made at run time. Without a size the rig takes the picture's own;
    /// <paramref name="numbers"/> are those that the rig's file declares ("speed").
    /// </summary>
    public RigData With(Sprite picture, Vector2? size = null, params (string Name, float Value)[] numbers) =>
        new RigCompiler(File, address => Array.Find(Pictures, p => p.Address == address)?.Sprite)
        { Main = picture, Size = size ?? picture.Size, Numbers = numbers }.Compile();

    // Hot: every follower of a bone, every frame.
    internal int BoneIndex(string name)
    {
        for (var i = 0; i < Bones.Length; i++)
            if (Bones[i].Name == name) return i;
        return -1;
    }

    internal int SkinIndex(string name) => Array.FindIndex(Skins, s => s.Name == name);

    public override string ToString() => Name;
}
