using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Home;

// Made-up players for the preview.
public sealed partial class HomeWnd
{
    [DataSet("newcomer")]
    void ShowNewcomer()
    {
        HomeSamples.Prepare(level: 1);
        Init();
    }

    [DataSet("gift packs")]
    void ShowGiftPacks()
    {
        HomeSamples.Prepare(level: 12);
        Player.mMergeCoreData.mHighestTaskRound = 20;
        var aquarium = Player.GetCurrentShowAquariumData()!;
        (aquarium.prosperity, aquarium.storyProgress) = (416, 0b1_1001_0000);
        Init();
        RefreshRedPoint();
        RefreshHandBookRedPoint(1);
        mCDNBtn.Node.Active = true;
        int[] packs = [101, 201, 301, 403, 501, 601, 901];
        for (var i = 0; i < packs.Length; i++)
            mGiftRoot[i].Get<GiftPackIcon>()!.Refresh(TableManager.Inst.GetGiftPackData(packs[i]), Time.Now.AddHours(47.3 - i * 6.71));
    }
}
