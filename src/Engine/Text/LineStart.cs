namespace Tarnmere.Engine.Text;

/// <summary>Whether a line may begin with a character.</summary>
internal enum LineStart : byte
{
    Never,

    /// <summary>Only when the word would not fit into a line of its own.</summary>
    InNeed,

    /// <summary>Inside a phrase: better than a line that is half empty.</summary>
    Reluctant,

    Allowed,

    /// <summary>A mandatory break.</summary>
    Must,
}
