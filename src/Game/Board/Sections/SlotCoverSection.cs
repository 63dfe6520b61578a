using DIvaru;
using Tarnmere.Engine.Skeletons;

namespace Tarnmere.Game.Board.Sections;

/// <summary>A picture that covers a cell of the main board and breaks into pieces when it leaves.</summary>
public abstract class SlotCoverSection : UISection
{
    CoverParts? _parts;

    protected internal override bool HasExit => _parts != null;

    protected abstract string BreakAnimation { get; }
    protected DynamicImage? mImg => _parts?.mImg;

    public override void BindUI() => _parts = mTf?.Get<CoverParts>();

    protected override void PlayExit(Action ended)
    {
        LiftAboveNeighbours();
        SetBreaking(true);
        _parts?.mSpine.Play(BreakAnimation, ended: ended);
    }

    protected override void UndoExit() => SetBreaking(false);

    void SetBreaking(bool isBreaking)
    {
        if (_parts == null) return;
        _parts.mSpine.Clear();
        _parts.mSpine.Node.Active = isBreaking;
        _parts.mImg.Enabled = !isBreaking;
    }

    sealed class CoverParts : Component
    {
        public DynamicImage mImg = null!;
        public RigView mSpine = null!;
    }
}
