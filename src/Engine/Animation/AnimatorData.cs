namespace Tarnmere.Engine.Animation;

/// <summary>The clips and triggers of one ".animator" file. The format is described in README.md beside this file.</summary>
public sealed class AnimatorData
{
    /// <summary>The path by which a clip names the animator's own node.</summary>
    internal const string OwnNode = ".";

    internal AnimatorData(string name) => Name = name;

    public string Name { get; }

    /// <summary>Seconds in which one clip blends into the next.</summary>
    internal float Mix { get; set; } = 0.06f;

    /// <summary>The nodes that any clip moves, as paths below the animator's node.</summary>
    internal List<string> Paths { get; } = [];

    /// <summary>The first one is the default.</summary>
    internal List<AnimatorClip> Clips { get; } = [];

    /// <summary>The first match counts. Condition is the name of a bool, or null for always.</summary>
    internal List<(string Name, AnimatorClip Clip, string? Condition)> Triggers { get; } = [];

    internal AnimatorClip? Find(string name)
    {
        foreach (var clip in Clips)
            if (clip.Name == name) return clip;
        return null;
    }
}
