namespace Tarnmere.Game.Core.Services;

/// <summary>One value of an event: a text or a number.</summary>
public readonly record struct EventValue(string Name, object Value);
