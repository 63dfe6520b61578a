using Tarnmere.Game.Core;

namespace Tarnmere.Game.Board.Sections;

/// <summary>The crate on a cell.</summary>
public sealed class SlotBoxSection : SlotCoverSection
{
    const int BoxTypeCount = 3;

    int mBoxType = 1;

    public override string Path => "SlotBoxSection";
    protected override string BreakAnimation => $"box{mBoxType}_play";

    /// <param name="type">Which of the three crates it is, from 1.</param>
    public void SetData(int type)
    {
        mBoxType = Math.Clamp(type, 1, BoxTypeCount);
        mImg?.SetImage(new SerializeStrVector2($"Box{mBoxType}", "other"));
    }
}
