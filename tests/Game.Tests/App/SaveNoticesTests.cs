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
}
