using Tarnmere.Engine.Layouts;
using Tarnmere.Game.App;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Home;

// Aquariums to look at and to measure.
public sealed partial class GameBgLayer
{
    /// <summary>Nobody lives here yet.</summary>
    [DataSet("newcomer")]
    public static void ShowNewcomer()
    {
        if (!Shell.IsThere) new Node("shell", Host.Current.Root).Add<Shell>();
        Shell.inst.LockHomeUI = false;
        var loading = Shell.inst.StartTask(TableManager.Inst.LoadCfg());
        while (loading.IsRunning) Host.Current.RunFrame();
    }

    /// <summary>Fifteen fish and twenty decorations, and all that grows by itself.</summary>
    [DataSet("full")]
    public static void ShowFull()
    {
        ShowNewcomer();
        var aquarium = PlayerDataManager.Inst.GetCurrentShowAquariumData()!;
        for (var i = 0; i < 15; i++) aquarium.AddFish(1001 + i * 3 % 13);
        for (var i = 0; i < 20; i++)
        {
            var place = aquarium.GetDecData(aquarium.AddDec(3001 + i % 9))!;
            place.SetDecXY(-240 + i % 5 * 110 + i / 5 % 2 * 50, -40 - i / 5 * 110);
        }
        PlayerDataManager.Inst.BuyFishIDs.Clear();
    }
}
