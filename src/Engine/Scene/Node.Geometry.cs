namespace Tarnmere.Engine.Scene;

public sealed partial class Node
{
    Vector2 _anchorMin = new(0.5f), _anchorMax = new(0.5f), _pivot = new(0.5f);
    Vector2 _anchored, _sizeDelta = new(100), _scale = Vector2.One;
    float _rotation;
    NodePose _pose = NodePose.Rest;

    // Computed lazily from the fields above. While a node is dirty, so are all its descendants.
    bool _moved = true;
    Vector2 _size, _anchorPoint;
    Matrix3x2 _world;

    /// <summary>Lower left corner of the anchor rectangle, as fractions of the parent.</summary>
    public Vector2 AnchorMin { get => _anchorMin; set => Set(ref _anchorMin, value); }

    /// <summary>Upper right corner of that part. When it differs from <see cref="AnchorMin"/> the node grows with its parent.</summary>
    public Vector2 AnchorMax { get => _anchorMax; set => Set(ref _anchorMax, value); }

    /// <summary>
    /// The point around which the node turns and scales, as fractions of its size. Setting it moves the picture; see <see cref="MovePivot"/>.
    /// </summary>
    public Vector2 Pivot { get => _pivot; set => Set(ref _pivot, value); }

    /// <summary>Where the pivot lies, counted from the anchors.</summary>
    public Vector2 AnchoredPosition { get => _anchored; set => Set(ref _anchored, value); }

    /// <summary>The node's size minus that of its anchor rectangle; the size itself when both anchors are one point.</summary>
    public Vector2 SizeDelta { get => _sizeDelta; set => Set(ref _sizeDelta, value); }

    public Vector2 Scale { get => _scale; set => Set(ref _scale, value); }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation
    {
        get => _rotation;
        set
        {
            if (_rotation == value) return;
            _rotation = value;
            MarkMoved();
        }
    }

    /// <summary>An animator's layer on top of the node's own values. It shows in <see cref="World"/>, not in position, rotation or scale.</summary>
    public NodePose Pose
    {
        get => _pose;
        internal set
        {
            if (_pose == value) return;
            _pose = value;
            MarkMoved();
        }
    }

    /// <summary>Where the pivot lies, counted from the parent's pivot.</summary>
    public Vector2 Position
    {
        get
        {
            Measure();
            return _anchorPoint + _anchored;
        }
        set
        {
            Measure();
            AnchoredPosition = value - _anchorPoint;
        }
    }

    /// <summary>Width and height in canvas units, before scaling.</summary>
    public Vector2 Size
    {
        get
        {
            Measure();
            return _size;
        }
        set
        {
            Measure();
            SizeDelta = _sizeDelta + value - _size;
        }
    }

    public float Width { get => Size.X; set => Size = new Vector2(value, Size.Y); }
    public float Height { get => Size.Y; set => Size = new Vector2(Size.X, value); }

    /// <summary>The node's rectangle in its own space, whose origin is the pivot.</summary>
    public Rect Rect
    {
        get
        {
            Measure();
            return new Rect(-_pivot * _size, _size);
        }
    }

    /// <summary>From the node's own space to the canvas, whose origin is its centre.</summary>
    public Matrix3x2 World
    {
        get
        {
            Measure();
            return _world;
        }
    }

    /// <summary>Where the pivot lies on the canvas.</summary>
    public Vector2 WorldPosition
    {
        get => World.Translation;
        set => Position = (Parent == null ? value : Parent.ToLocal(value)) - _pose.Offset;
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, World);

    /// <summary>A point of the canvas in this node's space. A node without extent returns its own origin.</summary>
    public Vector2 ToLocal(Vector2 world) =>
        Matrix3x2.Invert(World, out var back) ? Vector2.Transform(world, back) : Vector2.Zero;

    /// <summary>The axis-aligned bounds of this node in another one's space, with all active nodes below it if wanted.</summary>
    public Rect BoundsIn(Node space, bool withChildren = false)
    {
        if (!Matrix3x2.Invert(space.World, out var back)) return default;
        return withChildren ? BoundsBelow(back) : Rect.Transform(World * back);
    }

    /// <summary>The centre of this node in another one's space.</summary>
    public Vector2 CenterIn(Node space) => space.ToLocal(ToWorld(Rect.Center));

    /// <summary>Stretches the node over its whole parent.</summary>
    public Node FillParent()
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        AnchoredPosition = SizeDelta = Vector2.Zero;
        return this;
    }

    /// <summary>Changes the pivot and leaves the picture where it is.</summary>
    public void MovePivot(Vector2 pivot)
    {
        var step = (pivot - _pivot) * Size * _scale;
        Pivot = pivot;
        AnchoredPosition += Vector2.Transform(step, Matrix3x2.CreateRotation(float.DegreesToRadians(_rotation)));
    }

    /// <summary>Gives this node the position, scale and rotation that another one has on the canvas.</summary>
    internal void TakePlaceOf(Node other) => WorldPlace.Of(other).Restore(this);

    Rect BoundsBelow(in Matrix3x2 back)
    {
        var bounds = Rect.Transform(World * back);
        foreach (var child in _children)
            if (child._active) bounds = bounds.Union(child.BoundsBelow(back));
        return bounds;
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        MarkMoved();
    }

    // Hot: every moving node, every frame. Below a dirty node all nodes are dirty already.
    void MarkMoved()
    {
        if (_moved) return;
        _moved = true;
        for (var i = 0; i < _children.Count; i++) _children[i].MarkMoved();
    }

    void Measure()
    {
        if (!_moved) return;
        var world = Matrix3x2.Identity;
        Vector2 parentSize = default, parentPivot = default;
        if (Parent != null)
        {
            Parent.Measure();
            (world, parentSize, parentPivot) = (Parent._world, Parent._size, Parent._pivot);
        }
        _size = parentSize * (_anchorMax - _anchorMin) + _sizeDelta;
        _anchorPoint = parentSize * (_anchorMin + (_anchorMax - _anchorMin) * _pivot - parentPivot);

        var (scale, rotation) = (_scale * _pose.Scale, _rotation + _pose.Turn);
        var local = rotation == 0
            ? new Matrix3x2(scale.X, 0, 0, scale.Y, 0, 0)
            : Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(float.DegreesToRadians(rotation));
        local.Translation = _anchorPoint + _anchored + _pose.Offset;
        _world = Parent == null ? local : local * world;
        _moved = false;
    }

    /// <summary>Where a node is on the canvas, to be kept over a change of parent.</summary>
    readonly record struct WorldPlace(Vector2 Position, Vector2 Scale, float Rotation)
    {
        public static WorldPlace Of(Node node)
        {
            var (scale, rotation) = Above(node, node._scale, node._rotation);
            return new WorldPlace(node.WorldPosition, scale, rotation);
        }

        public void Restore(Node node)
        {
            var (scale, rotation) = Above(node, Vector2.One, 0);
            // A parent with zero scale cannot be inverted; keep the old values.
            if (scale.X != 0 && scale.Y != 0) node.Scale = Scale / scale;
            node.Rotation = Turned(Rotation - rotation, scale);
            node.WorldPosition = Position;
        }

        static (Vector2 Scale, float Rotation) Above(Node node, Vector2 scale, float rotation)
        {
            for (var p = node.Parent; p != null; p = p.Parent) (scale, rotation) = (scale * p._scale, Turned(rotation, p._scale) + p._rotation);
            return (scale, rotation);
        }

        /// <summary>Mirroring reverses the direction of rotation.</summary>
        static float Turned(float rotation, Vector2 scale) => scale.X * scale.Y < 0 ? -rotation : rotation;
    }
}
