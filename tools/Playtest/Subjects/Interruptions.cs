using Tarnmere.Game.App;
using Tarnmere.Game.Board;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Lets the game bring up its pop-ups at awkward moments, whatever the monkey is doing.</summary>
/// <remarks>The only subject that changes the game by other means than input: such moments are rare, and a player meets them in months.</remarks>
sealed class Interruptions : ISubject
{
    /// <summary>The chance before each move.</summary>
    const double Frequency = 0.02;

    static readonly TimeSpan LongestSleep = TimeSpan.FromDays(1);

    readonly Bot _bot;
    readonly HashSet<int> _presented = [];
    bool _hasSlept;

    public Interruptions(Bot bot)
    {
        _bot = bot;
        ItemEvents.Inst.NewItemKnown.Listen(item => _presented.Add(item.ID));
    }

    public bool PlayOverlay()
    {
        if (_bot.IsUndisturbed || _bot.IsStalled || Player.IsInForceGuide() || UI.IsLoadingShown || _bot.Random.NextDouble() > Frequency) return false;
        switch (_bot.Random.Range(0, 10))
        {
            case < 4: ComeNearLevel(); break;
            case < 9: GetNewItem(); break;
            default: SleepUntilSomethingEnds(); break;
        }
        return false;
    }

    /// <summary>Whatever brings experience next completes a level. Only in its last third, or the monkey would race through the levels.</summary>
    void ComeNearLevel()
    {
        var missing = Tables.GetLevelExp(Level) - Player.GetPlayerMoneyCount(AttrType.exp) - 1;
        if (Level >= Tables.MaxLevel || missing <= 0 || missing > Tables.GetLevelExp(Level) / 3) return;
        _bot.Journal.Add("(a level is near)");
        Player.AddMoney(missing, AttrType.exp, RefreshUI: true);
    }

    /// <summary>As if a merge had just brought the player's first item of a kind.</summary>
    void GetNewItem()
    {
        if (Shell.inst.CurScene != SceneType.Merge || UI.CurWnd != null || MapManager.Inst?.mMergeItems is not { } all) return;
        var items = all.FindAll(item => item.MData?.IsWorkable() == true && !_presented.Contains(item.MData.ID));
        if (items.Count == 0) return;
        var item = items[_bot.Random.Range(0, items.Count)].MData!;
        _bot.Journal.Add($"({item.ID} is new)");
        ItemEvents.Inst.NewItemKnown.Raise(item);
    }

    /// <summary>
    /// The machine sleeps, and wakes up some seconds before an offer, an activity, a buff, a customer or the day is over. Once for each start of
    /// the game: the energy that comes back would make endless visits.
    /// </summary>
    void SleepUntilSomethingEnds()
    {
        // Under these windows, energy that comes back would look like a gift.
        if (_hasSlept || UI.CurWnd?.Type is WindowType.DailyGiftWnd or WindowType.GiftPackWnd or WindowType.GemShopWnd) return;
        var now = Time.Now;
        List<(DateTime Time, string What)> ends =
        [
            (Time.Midnight(1), "midnight"),
            (Player.mBingoData.mBingoOverTime, "the end of the bingo card"),
            .. Player.mActivityGroupData.ActivityGroupDic!.Values.Select(static one => (one.NextStateTime, $"the end of {one.Type} {one.State}")),
            .. Player.mPlayerData.mBuffInfo.Select(static buff => (buff.Value, $"the end of the buff {buff.Key}")),
            .. Player.mMergeCoreData.mTaskDatas.OfType<TaskOnTime>().Select(static customer => (customer.OverTime, "the timed customer's end")),
            .. Player.mAllGiftPackData.AllGiftPackGroup.Values.Select(static group => (group.OpenPack?.CloseTime ?? default, "the end of a gift pack")),
        ];
        ends.RemoveAll(end => end.Time < now.AddSeconds(5) || end.Time > now + LongestSleep);
        if (ends.Count == 0) return;
        _hasSlept = true;
        var (time, what) = ends[_bot.Random.Range(0, ends.Count)];
        _bot.Journal.Add($"(sleep until {what})");
        _bot.Session.Sleep(time - now - TimeSpan.FromSeconds(_bot.Random.NextDouble() * 4));
    }
}
