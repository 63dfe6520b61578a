using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.App.Developer;

/// <summary>The root of a scene in which a developer tries something out: it brings the tables and nothing else.</summary>
public sealed class LabShell : Component
{
    protected override void OnStart() => StartTask(TableManager.Inst.LoadCfg());
}
