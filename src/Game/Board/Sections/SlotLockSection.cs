namespace Tarnmere.Game.Board.Sections;

/// <summary>The sand on a cell that opens at a later level.</summary>
public sealed class SlotLockSection : SlotCoverSection
{
    public override string Path => "SlotUnlockSection";
    protected override string BreakAnimation => "sd_play";
}
