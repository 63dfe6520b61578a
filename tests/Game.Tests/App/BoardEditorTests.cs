using System.Text;
using Tarnmere.Engine.Layouts;
using Tarnmere.Game.App.Developer;
using Tarnmere.Game.Data.Boards;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Tests.Progress;

namespace Tarnmere.Game.Tests.App;

public class BoardEditorTests : RewardFixture
{
    Node OpenEditor()
    {
        var editor = Host.Assets.Load<Template>("Assets/AddressableAsset/Developer/BoardEditor.prefab")!.Create(Root);
        Run(0.2);
        return editor;
    }

    string SavedTable() => Host.Saves.Read(EditorMap.TableFile, static file => Encoding.UTF8.GetString(file.Span))!;

    [Fact]
    public void SavingThePresentLayoutGivesItsTableAndItsFile()
    {
        OpenEditor();
        Press("Save");
        Assert.Equal(Host.Assets.Load<string>(BoardTableData.Address), SavedTable());
        Assert.Equal(SavedTable(), InitialBoard.ToTable(EditorMap.ReadSaved()!));
    }

    [Fact]
    public void AnEditedLayoutIsReopenedAndCanBePlayed()
    {
        var editor = OpenEditor();
        foreach (var button in new[] { "Clear all", "2-7", "Lock", "Level +", "Level +", "Item +", "Save" }) Press(button);
        var table = SavedTable();
        Assert.EndsWith("lock-2\t1\t2\t0\t0\t-104=312\n", table);
        editor.DestroyNow();

        OpenEditor();
        Press("Save");
        Assert.Equal(table, SavedTable());
        EditorShell.LoadSlotDataToGame();
        Assert.True(Player.GetSlotsData()[2, 7] is { SlotFlag: SlotFlag.Lock, unlockLevel: 2, MergeId: > 0 });
        Assert.Single(Player.GetLockMapInfo()!);
    }
}
