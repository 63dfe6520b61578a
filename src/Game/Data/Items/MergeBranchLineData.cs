namespace Tarnmere.Game.Data.Items;

/// <summary>An item of a branch line's side board.</summary>
[Serializable]
public class MergeBranchLineData : MergeNormalData
{
    List<int> RewardSaved = [];

    /// <summary>The items that found no free cell, oldest first.</summary>
    public List<int> HeldBack { get => RewardSaved; set => RewardSaved = value; }

    protected override bool CountsUses => false;
}
