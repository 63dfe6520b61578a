using System.Collections;
using System.Globalization;
using Tarnmere.Game.Activities.Bingo;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Boards;
using Tarnmere.Game.Data.Book;
using Tarnmere.Game.Data.Format;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Schedule;
using Tarnmere.Playtest.Checks;

namespace Tarnmere.Playtest.Kills;

/// <summary>What the player owns and every mark of what has been paid out, as lines that can be compared.</summary>
/// <remarks>Every saved member counts unless it is listed here, so a new activity is covered as soon as it is saved.</remarks>
sealed class Holdings
{
    /// <summary>Members that are neither a possession nor a mark of one.</summary>
    static readonly HashSet<string> Ignored =
    [
        // Links to what is listed elsewhere.
        "Parent", "NextSlot", "PreSlot", "LastSlot", "LastData", "LastOpenGiftPack",
        // Places and running times.
        "mSlotX", "mSlotY", "m_dX", "m_dY", "mLeftSeconds", "LastLeaveMergeTime",
        // Offers and activities that a start opens, and locks that follow from the level.
        "IsOpen", "CloseTime", "LoginDayOfyear", "StartTime", "NextState", "NextStateTime", "IsDontWaitTimeForNextAct", "mLockMapInfos",
        // What is drawn or laid out when it is needed: customers, the gifts of coming days, unlocked goods, a bingo card.
        "mTaskDatas", "mCurTaskRewards", "TaskIDs", "OverTaskRecord", "OverCustomerPicName", "ExtraTimeQueue", "RewardIDCounts", "canDouble", "day",
        "m_UnLockFishDec", "m_pNewUnLockList", "currentSpecialFishID", "mBingoOverTime", "mBingoStartPlayerLevel", "mGrandRewardID",
        // Charges come back by themselves.
        "mEnableTimes", "mHardCDTime", "mNextRecoverTime",
        // What has been shown or begun.
        "mGuideStep", "mOnceGuideFlag", "dialogProgress", "mFirstOpenWnd", "InGame",
    ];

    readonly List<string> _lines = [];

    Holdings() { }

    /// <summary>The holdings of the running game, open boards included.</summary>
    public static Holdings Take()
    {
        Player.CollectForSaving();
        var holdings = new Holdings();
        foreach (var section in Enum.GetValues<PlayerSaveDataEnum>()) holdings.Add($"{section}", Player.SectionOf(section));
        holdings._lines.Sort(StringComparer.Ordinal);
        return holdings;
    }

    public bool AreSameAs(Holdings other) => _lines.SequenceEqual(other._lines);

    /// <summary>The lines that these have more (+) and less (-) than the others.</summary>
    public List<string> DifferenceTo(Holdings other) =>
    [
        .. _lines.Select(static line => (line, count: 1)).Concat(other._lines.Select(static line => (line, count: -1)))
            .AggregateBy(static entry => entry.line, 0, static (sum, entry) => sum + entry.count).Where(static entry => entry.Value != 0)
            .OrderBy(static entry => entry.Key, StringComparer.Ordinal).Select(static entry => $"{entry.Value:+0;-0} {entry.Key}"),
    ];

    void Add(string path, object? value)
    {
        switch (value)
        {
            case null or false or MergeBookUnlockState and not MergeBookUnlockState.Open or BingoItemData { HasFinish: false }: break;
            // A bubble bursts by itself, at any time, and leaves one of these.
            case MergeData { mIsLock: true } or MergeData { ID: ConstData.kBubbleLeft1 or ConstData.kBubbleLeft2 or ConstData.kBubbleLeft3 }: break;
            // Only this state owes something: the last rewards.
            case ActivityState and not ActivityState.OpenTimeEnd: break;
            case MergeMakerData maker: _lines.Add($"{path} = {SavedFacts.Describe(maker)}"); break;
            case SlotFlag flags when flags.HasFlag(SlotFlag.Lock): Add(path, flags & ~SlotFlag.Lock); break;
            case IConvertible plain: _lines.Add($"{path} = {plain.ToString(CultureInfo.InvariantCulture)}"); break;
            case IDictionary entries:
                foreach (DictionaryEntry entry in entries) Add($"{path}[{entry.Key}]", entry.Value);
                break;
            case IEnumerable list:
                var index = 0;
                // The order of items means nothing.
                foreach (var element in list) Add(element is MergeData item ? $"{path}[item {item.ID}]" : $"{path}[{index++}]", element);
                break;
            default:
                foreach (var member in SavedClass.Of(value.GetType()).Members)
                    if (NameOf(member) is var name && !Ignored.Contains(name)) Add($"{path}.{name}", member.Field.GetValue(value));
                break;
        }
    }

    static string NameOf(SavedMember member) => member.Field.Name is ['<', ..] name ? name[1..name.IndexOf('>')] : member.Field.Name;
}
