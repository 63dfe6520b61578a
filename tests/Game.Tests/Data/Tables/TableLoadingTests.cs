using Tarnmere.Game.App;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Tests.Data.Tables;

public sealed class TableLoadingTests : TableFixture
{
    [Fact]
    [ExpectsError("Level"), ExpectsError("Recipe")]
    public void WithoutATableThePlayerIsAskedUntilItIsThere()
    {
        Host.Preferences.Set("EventLog", 1);
        Host.Preferences.Set("IABTCF_PurposeConsents", "1");
        Break("Level");
        Break("Recipe");
        var questions = new List<string>();
        Tables.TablesMissing.Listen(missing =>
        {
            questions.Add(string.Join(' ', missing.Names));
            Write(questions.Count == 1 ? "Level" : "Recipe", "ID", "1");
            missing.Retry();
        });
        var loading = Shell.StartTask(Tables.LoadCfg());
        Run(1);
        Assert.True(loading.HasEnded);
        Assert.Equal(["Recipe Level", "Recipe"], questions);
        Assert.Equal((1, 1), (Tables.MaxLevel, Tables.mRecipeTable!.Count));
        // Reported once, though it happened three times.
        Assert.Single(Logged, static l => l.EndsWith("LoadTableError MergeID=UseCDNTrue|Recipe|level:0"));
    }

    [Fact]
    [ExpectsError("Level")]
    public void MissingTablesHoldTheStartUntilAChoiceIsMade()
    {
        Break("Level");
        var loading = Shell.StartTask(Tables.LoadCfg());
        Run(5);
        Assert.True(loading.IsRunning);
        Assert.Equal((int.MaxValue, 0, 0), (Tables.GetLevelExp(1), Tables.MaxLevel, Tables.GetMinerLevelMergeRaw(1)));
        Assert.Null(Tables.GetFishBowlStoryData(1001));
    }

    void Break(string name)
    {
        foreach (var folder in new[] { TableManager.TableAddressPath, TableManager.TableAddressCDNPath })
            Host.Assets.Provide(string.Format(folder, name), new object());
    }
}
