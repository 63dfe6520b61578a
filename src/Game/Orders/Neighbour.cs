using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Board;
using Tarnmere.Game.Core.Assets;

namespace Tarnmere.Game.Orders;

/// <summary>The figure of somebody in a window over the board. Who is among the guests behind it cannot be here too: somebody else comes instead.</summary>
public sealed class Neighbour : AssetBehaviour
{
    /// <summary>Who comes: at first the one for whom the window was made ("NPC_1007").</summary>
    public string Person { get; set; } = "";

    protected override void OnCreate()
    {
        if (MergeShell.Inst?.mCustomerHandler is not { } line || !line.HasGuest(Person)) return;
        var besides = Node.Parent!.Children.Select(static n => n.Get<Neighbour>()?.Person);
        if (MergeHelper.People.Except(besides).FirstOrDefault(person => !line.HasGuest(person!)) is not { } other) return;
        if (!Load<RigData>(string.Format(ResourceManager.customerSpinePath, other, other), out var rig)) return;
        Person = other;
        Node.Get<RigView>()!.Rig = rig;
    }
}
