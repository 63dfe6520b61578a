namespace Tarnmere.ContentBuilder;

/// <summary>Something outside the content keeps it from being built. The message tells people what to do.</summary>
public sealed class BuildException(string message) : Exception(message);
