using Tarnmere.Engine.Backends.Headless;
using Tarnmere.Engine.Storage;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Book;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Tests.Data;

namespace Tarnmere.Bench;

/// <summary>How much longer a frame takes in which everything of a late game changes and is saved, on a real disk.</summary>
sealed class SavingTime() : Figure("saving everything of a late game, time taken from the frame", 3, "ms")
{
    const int Rounds = 30;

    protected override IEnumerable<double> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("tarnmere-bench").FullName;
        using (var host = FullScreen.Fill(new Host(new HeadlessBackend(), new SystemClock(), seed: 1) { Saves = new SaveFolder(new FolderDisk(folder)) }))
        {
            var player = PlayerDataManager.Inst;
            LateGame.Fill(player);
            for (var round = 0; round < Rounds; round++)
            {
                var quiet = Time(() => host.RunFrame());
                ChangeEverySection(player, round);
                var saving = Time(() =>
                {
                    player.SaveAll();
                    host.RunFrame();
                });
                yield return (saving - quiet) * 1000;
                host.Saves.Flush();
            }
        }
        Directory.Delete(folder, recursive: true);
    }

    static void ChangeEverySection(PlayerDataManager player, int round)
    {
        player.AddMoney(1, AttrType.gold, RefreshUI: false);
        player.mMergeCoreData.mCompeleteTaskCount = round;
        player.mMergeBookData.ItemsInNormalBook[1] = (MergeBookUnlockState)(round % 3);
        player.mShopData.mHasRefreshByGemTime = round;
        player.mBingoData.mGrandRewardID = round;
        player.mAquariumData.m_pInventoryDic[3001] = round;
        player.mAllGiftPackData.LoginDayOfyear = round;
        player.mDailyGiftRoundData.MonthLoginDay = round;
        player.mActivityGroupData.ActivityGroupDic![0].IndexID = round;
    }
}
