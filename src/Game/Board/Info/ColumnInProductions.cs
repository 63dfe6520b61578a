using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Board.Info;

/// <summary>Something that an item produces, or an ingredient of a recipe; an ingredient that the player owns is highlighted.</summary>
[Pooled("AboutMerge/Prefabs/ColumnInProductions", BoardOnly = true)]
public sealed class ColumnInProductions : Column
{
    Sprite NormalBg = null!, HasBg = null!;
    Image mBg = null!;

    public override void SetData(int id)
    {
        base.SetData(id);
        ShowOwned(false);
    }

    public void ShowOwned(bool isOwned) => mBg.Picture = isOwned ? HasBg : NormalBg;

    public override void Recycle(Action? callback)
    {
        base.Recycle(callback);
        ObjectPool<ColumnInProductions>.Inst.Release(this);
    }
}
