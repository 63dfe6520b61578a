using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Board.Sections;

/// <summary>A decoration that an item or a cell carries: a bubble, a lock, a cool-down ring. It owns one instance of its template.</summary>
/// <remarks>
/// A section is no component, so a template cannot fill its fields. One with named parts carries a small parts component on its
/// root, which the content check verifies and <see cref="BindUI"/> picks up.
/// </remarks>
public abstract class UISection : IRecycleItem
{
    /// <summary>From the start of leaving until it is shown or taken into use again.</summary>
    public bool IsRecycling;

    /// <summary>The root of the instance; null when the template is missing, and then the section does nothing.</summary>
    public Node? mTf;

    Action<UISection>? _release;
    Action? _afterExit;
    Node? _parentBeforeExit;

    /// <summary>Format of the template's address; {0} is <see cref="Path"/>.</summary>
    public virtual string BasePath => "Assets/AddressableAsset/AboutMerge/Sections/{0}.prefab";
    public virtual string Path => "";

    /// <summary>Whether it is hidden while its item moves or is dragged.</summary>
    public virtual bool HideInMoving => false;

    /// <summary>Whether <see cref="PlayExit"/> has something to play.</summary>
    protected internal virtual bool HasExit => false;

    /// <summary>The host that carries it; null while it is parked.</summary>
    protected AssembleItem? Owner { get; private set; }

    public void CreateGo(Node parent)
    {
        mTf = UISectionFactory.CreateSectionGameObject(string.Format(BasePath, Path), parent);
        BindUI();
    }

    public virtual void BindUI() { }

    public virtual void AddListener()
    {
        IsRecycling = false;
        if (mTf == null) return;
        mTf.Scale = Vector2.One;
        mTf.Active = true;
    }

    public virtual void RemoveListener() { }

    /// <summary>Shows the section. An exit that is under way is called off, and its callback never runs.</summary>
    public virtual void Show()
    {
        if (mTf == null) return;
        CancelExit();
        IsRecycling = false;
        mTf.Active = true;
        mTf.Position = Vector2.Zero;
    }

    public virtual void Hide() => mTf?.Active = false;

    /// <summary>
    /// Leaves. With a callback, a kind that has an exit animation plays it and then leaves its removal to the callback.
    /// In every other case the section returns to its pool at once and the callback is ignored.
    /// </summary>
    public virtual void Recycle(Action? callback)
    {
        RemoveListener();
        IsRecycling = true;
        if (callback == null || !HasExit)
        {
            ReturnToPool();
            return;
        }
        var isUnderWay = _afterExit != null;
        _afterExit = callback;
        if (isUnderWay) return;
        mTf?.MoveToLast();
        PlayExit(EndExit);
    }

    /// <summary>The pool is cleared or the host is destroyed.</summary>
    public virtual void OnDestroy()
    {
        RemoveListener();
        _afterExit = null;
        mTf?.Destroy();
    }

    internal void Attach(AssembleItem owner, Action<UISection> release) => (Owner, _release) = (owner, release);

    /// <summary>Takes the section off its host and parks it. A second call does nothing.</summary>
    internal void ReturnToPool()
    {
        if (Owner == null) return;
        CancelExit();
        OnParked();
        Owner.mSections?.Remove(this);
        Owner = null;
        _release?.Invoke(this);
    }

    protected virtual void PlayExit(Action ended) => ended();

    /// <summary>Stops the exit animation and restores the resting look.</summary>
    protected virtual void UndoExit() { }

    /// <summary>Ends whatever would still run or be held while the section waits in its pool.</summary>
    protected virtual void OnParked() { }

    /// <summary>Draws the exit above the neighbouring cells.</summary>
    protected void LiftAboveNeighbours()
    {
        if (mTf == null || Owner?.OverlayRoot is not { } overlay) return;
        _parentBeforeExit = mTf.Parent;
        mTf.SetParent(overlay);
    }

    void EndExit()
    {
        var callback = _afterExit;
        _afterExit = null;
        callback?.Invoke();
    }

    void CancelExit()
    {
        _afterExit = null;
        if (!IsRecycling || mTf is not { Exists: true }) return;
        if (_parentBeforeExit is { Exists: true }) mTf.SetParent(_parentBeforeExit, keepPlace: false);
        _parentBeforeExit = null;
        UndoExit();
        mTf.Scale = Vector2.One;
    }
}
