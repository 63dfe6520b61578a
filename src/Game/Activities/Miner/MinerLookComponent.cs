using Tarnmere.Engine.Layouts;

namespace Tarnmere.Game.Activities.Miner;

/// <summary>A state component whose pictures come from a template. They are created on first use and hidden while it is pooled.</summary>
/// <typeparam name="TLook">The class on the template's root.</typeparam>
public abstract class MinerLookComponent<TLook> : MinerComponent, IMinerStateComponent where TLook : Component
{
    protected TLook Look => field ??= LookTemplate.Create<TLook>(Node);

    protected abstract Template LookTemplate { get; }

    /// <summary>On the canvas.</summary>
    protected Vector2 Center => Node.ToWorld(Node.Rect.Center);

    public override void Init(MinerBaseObject owner)
    {
        base.Init(owner);
        Look.Node.Active = true;
        Look.Node.Scale = Vector2.Zero;
        Look.Node.ScaleTo(1, 0.2f).Ease(Ease.OutBack);
    }

    public virtual void CheckStateChanged() { }
    public virtual void OnImpact(Vector2 position) { }

    /// <summary>The pool ends the tweens.</summary>
    public override void Reset() => Look.Node.Active = false;

    /// <summary>The point of its upper edge that something at this place has hit, on the canvas.</summary>
    protected Vector2 TopAt(Vector2 position) => Node.ToWorld(new Vector2(Math.Clamp(Node.ToLocal(position).X, 0, Node.Width), 0));

    /// <summary>Squashes a picture under a blow.</summary>
    protected static void Flinch(Node picture)
    {
        picture.KillTweens();
        picture.Scale = new Vector2(1.07f, 0.86f);
        picture.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
    }
}
