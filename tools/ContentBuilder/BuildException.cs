namespace Tarnmere.ContentBuilder;

/// <summary>A build failure that is not caused by the content. The message describes the remedy.</summary>
public sealed class BuildException(string message) : Exception(message);
