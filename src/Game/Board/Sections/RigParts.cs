using Tarnmere.Engine.Skeletons;

namespace Tarnmere.Game.Board.Sections;

/// <summary>The template of a section that is one rig.</summary>
sealed class RigParts : Component
{
    public RigView mSpine = null!;
}
