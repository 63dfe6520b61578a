using Tarnmere.Engine.References;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Tables;

/// <summary>
/// The order of one customer. Orders in play are copies (<see cref="DeepCopy"/>), which the board's save keeps: its
/// members are written in the order in which they stand here.
/// </summary>
[Serializable]
[Table(TableManager.Folder + "Task.txt")]
public class TaskTableData : TableData<int>
{
    public int TaskID;
    public int TaskRound;

    /// <summary>The player level at which the round can begin; that of its first customer counts.</summary>
    public int NeedLevel;

    /// <summary>(item, count): what is wanted in any case.</summary>
    [RowOf(typeof(NormalItemTableData))] public SerializeVector2[]? StaticProps;

    /// <summary>(order level, count): what is drawn among the items of that level when the customer comes.</summary>
    public SerializeVector2[]? DynamicProps;
    [Reward] public SerializeVector2[]? Rewards;

    /// <summary>The customer's portrait ("NPC_1003"), or "random" for one drawn when the order is created.</summary>
    public string PersonImg = "";

    /// <summary>The chance that the customer leaves a comment, from 0 to 1.</summary>
    public float LikeRate;

    /// <summary>Unused; part of the save format.</summary>
    public string LikeImg = "";

    /// <summary>The key of that comment. Empty: a random one.</summary>
    [TextKey] public string LikeComment = "";

    /// <summary>An extra order, which does not count towards the end of a round. False in the table.</summary>
    public bool IsExtra;

    /// <summary>Returns a copy whose wanted items can be changed.</summary>
    public TaskTableData DeepCopy()
    {
        var copy = new TaskTableData();
        copy.CopyFrom(this);
        return copy;
    }

    private protected void CopyFrom(TaskTableData row)
    {
        MainKey = row.MainKey;
        TaskID = row.TaskID;
        TaskRound = row.TaskRound;
        NeedLevel = row.NeedLevel;
        StaticProps = (SerializeVector2[]?)row.StaticProps?.Clone();
        DynamicProps = (SerializeVector2[]?)row.DynamicProps?.Clone();
        Rewards = row.Rewards;
        PersonImg = row.PersonImg;
        LikeRate = row.LikeRate;
        LikeImg = row.LikeImg;
        LikeComment = row.LikeComment;
    }
}
