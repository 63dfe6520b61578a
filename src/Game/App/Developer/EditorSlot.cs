using Tarnmere.Engine.Skeletons;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Boards;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.App.Developer;

/// <summary>A cell of the board editor.</summary>
public sealed class EditorSlot : Component
{
    MergeImage mergeIcon = null!;
    Node lockGO = null!, freezeGO = null!;
    RigView boxGO = null!;
    Label unlockLevelText = null!;

    /// <summary>Flags that are not shown.</summary>
    SlotFlag mask;

    public Node mSelection = null!;

    public SlotData Data { get; private set; } = new() { BoxType = 1 };

    public void SetData(SlotData cell)
    {
        Data = cell;
        Refresh();
    }

    public void RefreshUI(SlotFlag hidden)
    {
        mask = hidden;
        Refresh();
    }

    public void Refresh()
    {
        var shown = Data.SlotFlag & ~mask;
        unlockLevelText.SetNumber(Data.unlockLevel);
        lockGO.Active = shown.HasFlag(SlotFlag.Lock);
        freezeGO.Active = shown.HasFlag(SlotFlag.Freeze);
        boxGO.Node.Active = shown.HasFlag(SlotFlag.Box);
        if (boxGO.Node.Active) boxGO.Play($"box{Math.Clamp(Data.BoxType, 1, 3)}_loop", loop: true);
        if (Data.MergeId == 0) Utils.UnLoadSprite(mergeIcon);
        else Utils.SetSprite(mergeIcon, Data.MergeId);
    }
}
