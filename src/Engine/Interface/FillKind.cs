namespace Tarnmere.Engine.Interface;

/// <summary>In which way <see cref="Image.Fill"/> uncovers a picture.</summary>
public enum FillKind
{
    /// <summary>The picture is always whole.</summary>
    None,

    /// <summary>From left to right.</summary>
    Horizontal,

    /// <summary>From the bottom to the top.</summary>
    Vertical,

    /// <summary>Clockwise round the centre, from the top.</summary>
    Ring,
}
