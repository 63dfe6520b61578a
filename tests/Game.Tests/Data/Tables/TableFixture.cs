using System.Reflection;
using Tarnmere.Engine.References;
using Tarnmere.Game.App;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Tests.Data.Tables;

/// <summary>A game whose tables hold only what a test writes into them.</summary>
public abstract class TableFixture : EngineFixture
{
    protected TableFixture()
    {
        Shell = new Node("shell", Root).Add<Shell>();
        foreach (var table in typeof(TableManager).Assembly.GetTypes().SelectMany(static t => t.GetCustomAttributes<TableAttribute>()))
            Write(Path.GetFileNameWithoutExtension(table.Address), "ID");
    }

    protected Shell Shell { get; }
    protected static TableManager Tables => TableManager.Inst;

    /// <summary>Puts a table in place of its forerunner: columns and rows, with a bar between two cells.</summary>
    protected void Write(string name, params string[] lines)
    {
        var text = $"{name}\n{string.Join('\n', lines).Replace(" | ", "\t")}\n";
        Host.Assets.Provide(string.Format(TableManager.TableAddressPath, name), text);
        Host.Assets.Provide(string.Format(TableManager.TableAddressCDNPath, name), text);
    }

    protected void Load()
    {
        var loading = Shell.StartTask(Tables.LoadCfg());
        for (var i = 0; i < 10 && loading.IsRunning; i++) Frame();
        Assert.True(loading.HasEnded);
    }
}
