namespace Tarnmere.Game.Activities.Pass;

/// <summary>The size of a drop of pass experience.</summary>
public enum MergePassExpItemEnum
{
    None = 0,
    Level1 = 1,
    Level2 = 2,
    Level3 = 3,
}
