using Tarnmere.Engine.Skeletons;

namespace Tarnmere.Game.Activities.Kitchen;

/// <summary>Lays the table of the feast, whose rig is on the same node.</summary>
public sealed class KitchenFeast : Component
{
    protected override void OnCreate()
    {
        if (Node.Get<RigView>() is not { } table) return;
        table.Play("play");
        table.Queue("loop", loop: true);
    }
}
