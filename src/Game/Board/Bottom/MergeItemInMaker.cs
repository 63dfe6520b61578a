using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Board.Bottom;

/// <summary>One ingredient in the maker panel, which a tap takes out again.</summary>
[Pooled("AboutMerge/Prefabs/MergeItemInMakerTpl", BoardOnly = true)]
public sealed class MergeItemInMaker : UITpl
{
    MergeImage mIcon = null!;
    Button mRemoveBtn = null!;
    Node mRemoveMark = null!;
    MergeData? mData;
    Action<MergeItemInMaker>? mOnClickRemoveCB;

    /// <param name="cb">Takes the ingredient out; null when it cannot be removed.</param>
    public void SetData(MergeData data, Action<MergeItemInMaker>? cb)
    {
        (mData, mOnClickRemoveCB) = (data, cb);
        mRemoveBtn.Enabled = mRemoveMark.Active = cb != null;
        Utils.SetSprite(mIcon, data.ID);
    }

    public MergeData? GetData() => mData;

    public override void RemoveListener() => Utils.UnLoadSprite(mIcon);

    /// <summary>Returns the view to its pool; the ingredient stays in the maker.</summary>
    public override void Recycle(Action? callback)
    {
        base.Recycle(callback);
        (mData, mOnClickRemoveCB) = (null, null);
        ObjectPool<MergeItemInMaker>.Inst.Release(this);
    }

    protected override void Init() => Own(mRemoveBtn.Clicked.Listen(() => mOnClickRemoveCB?.Invoke(this)));
}
