using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core.Assets;

namespace Tarnmere.Game.Board.Sections;

/// <summary>The mark on a maker that holds ingredients but has not been started.</summary>
public sealed class MakerUnReadySection : UISection
{
    AddressableAnsycData<RigData>? _workingRig;

    public override string Path => "MakerUnReadySection";

    /// <summary>Loads the working animation ahead. It replaces the icon at once, and without its pictures the maker would vanish for some frames.</summary>
    public void PrepareWork(int mergeType) =>
        _workingRig ??= ResourceManager.Inst.LoadAsync<RigData>(string.Format(ResourceManager.makerWorkingSpinePath, mergeType));

    public override void RemoveListener() => ReleaseRig();

    protected override void OnParked() => ReleaseRig();

    void ReleaseRig()
    {
        _workingRig?.Release();
        _workingRig = null;
    }
}
