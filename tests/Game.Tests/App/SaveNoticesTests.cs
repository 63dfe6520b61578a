using Tarnmere.Engine.Storage;
using Tarnmere.Game.App;
using Tarnmere.Game.Data;
using Tarnmere.Game.Tests.Data.Tables;

namespace Tarnmere.Game.Tests.App;

public sealed class SaveNoticesTests : TableFixture
{
    /// <summary>Where no panel can be shown, the log gets the words of a notice.</summary>
    [Fact]
    [ExpectsError("is damaged"), ExpectsError("Progress:")]
    public void SaveProblemsShowANotice()
    {
        Write("Language", "KEY | English", "Save_Title | Progress", "Save_Replaced | {0} is back", "Save_Full | No room", "Save_Part_ShopData | The shop");
        Load();
        PlayerDataManager.Inst.SaveAll();
        Host.Saves.Flush();
        Host.Saves.Save("ShopData.save", "?"u8.ToArray());
        Host.Saves.Flush();
        PlayerDataManager.Inst.LoadData();
        SaveNotices.Begin();
        Host.Saves.ProblemChanged.Raise(SaveProblem.DiskFull);
        Host.Saves.ProblemChanged.Raise(SaveProblem.None);
        Assert.Equal(["Error: Progress: The shop is back", "Error: Progress: No room"], Logged.Where(static l => l.Contains("Progress:")));
    }

    /// <summary>The files that are still there, and what the player is told.</summary>
    [Theory]
    [InlineData("ShopData.save.old ShopData.save.older", "Nothing is lost")]
    [InlineData("ShopData.save.older BingoData.save.old BingoData.save.older", "The shop is back")]
    // As earlier versions of the game leave them.
    [InlineData("ShopData.save.old", "The shop is back")]
    [ExpectsError("is damaged"), ExpectsError("Progress:")]
    public void OnlyWhatIsAffectedByALossIsNamed(string left, string told)
    {
        Write("Language", "KEY | English", "Save_Title | Progress", "Save_NothingLost | Nothing is lost",
            "Save_Replaced | {0} is back", "Save_Part_ShopData | The shop");
        Load();
        var disk = new MemoryDisk();
        foreach (var name in left.Split(' ')) disk.Write(name, "progress"u8);
        using var host = new Host(Backend, Clock, seed: 1) { Saves = new SaveFolder(disk) };
        foreach (var name in (string[])["ShopData.save", "BingoData.save"]) host.Saves.Read(name, static _ => "");
        SaveNotices.Begin();
        Assert.Equal([$"Error: Progress: {told}"], Logged.Where(static l => l.Contains("Progress:")));
    }
}
