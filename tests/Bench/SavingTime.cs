using Tarnmere.Engine.Backends.Headless;
using Tarnmere.Engine.Storage;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Book;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Tests.Data;

namespace Tarnmere.Bench;

/// <summary>
/// How much longer a frame takes in which everything of a late game changes and is saved, on a real disk. Compared with plain writing in memory, or a
/// slow machine would miss the limit.
/// </summary>
sealed class SavingTime() : Figure("saving everything of a late game, time taken from the frame, against plain writing", 5, "times")
{
    const int Rounds = 30;

    readonly BinaryWriter _plain = new(new MemoryStream());

    protected override IEnumerable<double> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("tarnmere-bench").FullName;
        var disk = new FolderDisk(folder);
        using (var host = FullScreen.Fill(new Host(new HeadlessBackend(), new SystemClock(), seed: 1) { Saves = new SaveFolder(disk) }))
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
                host.Saves.Flush();
                var bytes = disk.Names.Where(static name => name.EndsWith(".save")).Sum(name => disk.Read(name)!.Length);
                yield return (saving - quiet) / Time(() => WritePlain(bytes));
            }
        }
        Directory.Delete(folder, recursive: true);
    }

    void WritePlain(int bytes)
    {
        _plain.Seek(0, SeekOrigin.Begin);
        for (var i = 0; i < bytes; i++) _plain.Write((byte)i);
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
