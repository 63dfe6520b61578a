using Tarnmere.Engine.Layouts;
using Tarnmere.Game.App;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Progress.Flights;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Progress.TopBar;

// Made-up players, to look at the bar without playing up to it.
public sealed partial class TopUI
{
    [DataSet("home")]
    static void BeAtHome() => Prepare(SceneType.Home);

    [DataSet("home")]
    void ShowHome() => StartTask(ShowAsync(withRewards: false));

    [DataSet("free energy")]
    static void HaveFreeEnergy() => Prepare(SceneType.Merge, AttrType.GenFreeCD, AttrType.MakerFreeCD, AttrType.FreeEnergy);

    [DataSet("free energy")]
    void ShowFreeEnergy() => StartTask(ShowAsync(withRewards: false));

    /// <summary>They fly in from the middle of the screen, half a second after the start.</summary>
    [DataSet("rewards")]
    static void BeInMerge() => Prepare(SceneType.Merge, AttrType.GenFreeCD);

    [DataSet("rewards")]
    void ShowRewards() => StartTask(ShowAsync(withRewards: true));

    static void Prepare(SceneType scene, params ReadOnlySpan<AttrType> buffs)
    {
        new Node("shell", Host.Current.Root).Add<Shell>().CurScene = scene;
        UIManager.Build();
        var player = PlayerDataManager.Inst.mPlayerData;
        player.mPlayerMoney = new() { [AttrType.lv] = 18, [AttrType.exp] = 255, [AttrType.energy] = 86, [AttrType.gold] = 12450, [AttrType.gem] = 328 };
        player.mOnceGuideFlag = OnceGuideFlag.ClickSort;
        player.StartInterval();
        foreach (var buff in buffs) player.AddBuff(buff, 504);
    }

    IEnumerator<Wait> ShowAsync(bool withRewards)
    {
        yield return Wait.For(TableManager.Inst.LoadCfg());
        UIManager.Inst.mTopUI = this;
        Init();
        if (!withRewards) yield break;
        yield return Wait.Seconds(0.5f);
        var source = new Node("source", UIManager.Inst.TopLayer);
        PlayerDataManager.Inst.AddRewards([new(2, 400), new(3, 12), new(4, 20), new(1, 60)], 1, refresh: false);
        AnimHelper.DoGetGoldAnim(source, 400, 0.3f, 0.6f);
        AnimHelper.DoGetGemAnim(source, 12, 0.3f, 0.6f);
        AnimHelper.DoGetEnergyAnim(source, 20, 0.3f, 0.6f);
        AnimHelper.DoGetExpAnim(source, 60, 0.3f, 0.6f);
    }
}
