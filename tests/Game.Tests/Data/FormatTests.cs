using System.Formats.Nrbf;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Format;
using Tarnmere.Game.Data.Saved;

namespace Tarnmere.Game.Tests.Data;

public class FormatTests : EngineFixture
{
    static PlayerDataManager Player => PlayerDataManager.Inst;

    static object[] Sections =>
    [
        Player.mPlayerData, Player.mMergeCoreData, Player.mMergeBookData, Player.mShopData, Player.mBingoData, Player.mAquariumData,
        Player.mAllGiftPackData, Player.mDailyGiftRoundData, Player.mActivityGroupData,
    ];

    static byte[] Write(object section) => SaveFormat.Write(section).ToArray();

    /// <summary>Reads a section as what it is.</summary>
    internal static object Read(byte[] file, Type section) =>
        typeof(SaveFormat).GetMethod(nameof(SaveFormat.Read))!.MakeGenericMethod(section).CreateDelegate<Func<ReadOnlyMemory<byte>, object>>()(file);

    /// <summary>saved-classes.txt says what the files out there hold. A class that differs from it loses the progress of every player.</summary>
    [Fact]
    public void AProgramThatKnowsNothingOfTheGameFindsEveryClassWithItsMembers()
    {
        LateGame.Fill(Player);
        var found = new SortedDictionary<string, string>(StringComparer.Ordinal);
        foreach (var section in Sections)
        {
            var root = NrbfDecoder.Decode(new MemoryStream(Write(section)), out var records);
            Assert.Equal(section.GetType().Name, root.TypeName.FullName);
            foreach (var record in records.Values.OfType<ClassRecord>())
                if (!record.TypeName.FullName.Contains('.') && !record.HasMember("value__")) found[record.TypeName.FullName] = string.Join(", ", record.MemberNames);
        }
        Assert.Equal(File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "Data", "saved-classes.txt")), found.Select(static c => $"{c.Key}: {c.Value}"));

        var money = NrbfDecoder.DecodeClassRecord(new MemoryStream(Write(Player.mPlayerData))).GetClassRecord("mPlayerMoney")!;
        var gold = ((SZArrayRecord<SerializationRecord>)money.GetArrayRecord("KeyValuePairs")!).GetArray().Cast<ClassRecord>().First();
        Assert.Equal((2, 123_456), (gold.GetClassRecord("key")!.GetInt32("value__"), gold.GetInt32("value")));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void SectionsGoThroughTheReferenceFormatAndBackUnchanged(bool isLateGame)
    {
        if (isLateGame) LateGame.Fill(Player);
        foreach (var section in Sections)
        {
            var file = Write(section);
            Assert.Equal(file, Write(Read(file, section.GetType())));
            Assert.Equal(file, Write(Read(ReferenceFormat.Write(section), section.GetType())));
            Assert.Equal(file, Write(ReferenceFormat.Read(file)));
        }
    }

    [Fact]
    public void ObjectsThatReferToOneAnotherStillDo()
    {
        LateGame.Fill(Player);
        var activities = SaveFormat.Read<ActivityGroupData>(Write(Player.mActivityGroupData)).ActivityGroupDic!.Values;

        var pass = activities.OfType<MergePassActivityData>().Single();
        Assert.All(pass.allStages, stage => Assert.Same(pass, stage.Parent));
        var game = activities.OfType<MonopolyActivityData>().Single();
        Assert.Same(game.MapSlotData![5], game.CurSlot);
        Assert.All(game.MapSlotData, slot => Assert.Same(slot, slot.NextSlot!.PreSlot));
        var group = SaveFormat.Read<AllGiftPackData>(Write(Player.mAllGiftPackData)).AllGiftPackGroup[7];
        Assert.Same(group.GiftPackItemDic[72], group.LastOpenGiftPack);
    }

    [Fact]
    public void BytesBehindTheEndAndMembersThatAreYoungerThanTheFileAreNoDamage()
    {
        byte[] file = [.. Write(new ShopData { mHasRefreshByGemTime = 3 }), 0, 7, 11];
        Assert.Equal(3, SaveFormat.Read<ShopData>(file).mHasRefreshByGemTime);
    }
}
