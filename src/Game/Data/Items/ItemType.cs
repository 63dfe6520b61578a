namespace Tarnmere.Game.Data.Items;

/// <summary>The kinds of things on a merge board. Each has a table of its own.</summary>
public enum ItemType { None, Normal, Generator, MakeMachine }
