namespace Tarnmere.Game.Data.Items;

/// <summary>The kinds of merge item. Each has its own table.</summary>
public enum ItemType { None, Normal, Generator, MakeMachine }
