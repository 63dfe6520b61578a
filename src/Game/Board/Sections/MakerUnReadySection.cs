using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.Board.Sections;

/// <summary>The mark on a maker that holds ingredients but has not been started.</summary>
public sealed class MakerUnReadySection : UISection
{
    FilledParts? _parts;
    AddressableAnsycData<RigData>? _workingRig;

    public override string Path => "MakerUnReadySection";

    public override void BindUI() => _parts = mTf?.Get<FilledParts>();

    /// <summary>Shows whether the maker can be started or needs more, and loads its working animation ahead.</summary>
    /// <remarks>The animation replaces the icon at once, and without its pictures the maker would vanish for some frames.</remarks>
    public void SetData(MergeMakerData maker)
    {
        _parts?.mStart.Node.Active = maker.MCurRecipe != null;
        _parts?.mMore.Node.Active = maker.MCurRecipe == null;
        _workingRig ??= ResourceManager.Inst.LoadAsync<RigData>(string.Format(ResourceManager.makerWorkingSpinePath, maker.mBaseTableData?.MergeType ?? 0));
    }

    public override void RemoveListener() => ReleaseRig();

    protected override void OnParked() => ReleaseRig();

    void ReleaseRig()
    {
        _workingRig?.Release();
        _workingRig = null;
    }

    sealed class FilledParts : Component
    {
        public Image mStart = null!, mMore = null!;
    }
}
