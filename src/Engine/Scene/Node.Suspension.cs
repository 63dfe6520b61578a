namespace Tarnmere.Engine.Scene;

public sealed partial class Node
{
    /// <summary>
    /// On while the node, which is in the scene, is being prepared out of sight. Nothing here and below is drawn or hit, and no time passes for tasks, tweens,
    /// rigs, particles and animators, so that every motion begins when it can be seen. What waits for a frame or a load goes on, as do updates and layout.
    /// </summary>
    public bool Suspended
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Host!.SuspendedNodes += value ? 1 : -1;
        }
    }

    /// <summary>Whether no time passes for this node, since it or one above it is suspended.</summary>
    public bool StandsStill
    {
        get
        {
            // Hot: every task, tween and animation, every frame.
            if (Host is not { SuspendedNodes: > 0 }) return false;
            for (var node = this; node != null; node = node.Parent)
                if (node.Suspended) return true;
            return false;
        }
    }
}
