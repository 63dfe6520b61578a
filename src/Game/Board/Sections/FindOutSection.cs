using Tarnmere.Engine.Skeletons;

namespace Tarnmere.Game.Board.Sections;

/// <summary>The arrow over an item that a find button points at.</summary>
public sealed class FindOutSection : ShrinkingSection
{
    RigView? mSpine;

    public override string Path => "FindOutSection";

    public override void BindUI() => mSpine = mTf?.Get<RigParts>()?.mSpine;

    public void PlayFindOutEff() => mSpine?.Play("play", loop: true);
}
