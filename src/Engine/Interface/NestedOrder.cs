namespace Tarnmere.Engine.Interface;

/// <summary>Takes a node and everything below it out of the tree's drawing order and draws it by layer and number.</summary>
public class NestedOrder : Component
{
    /// <summary>A name of <see cref="Canvas.Layers"/>. What has no order of its own is drawn on the layer "Default" with number 0.</summary>
    public string Layer { get; set; } = Canvas.DefaultLayer;

    /// <summary>Within a layer larger numbers are drawn later; equal ones in tree order.</summary>
    public int Order { get; set; }

    protected override void OnEnable()
    {
        if (!Host.Canvas.Layers.Contains(Layer))
            Log.Warning($"{Node.Path}: there is no drawing layer \"{Layer}\"; it is drawn on \"{Canvas.DefaultLayer}\".");
    }
}
