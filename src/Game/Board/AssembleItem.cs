using Tarnmere.Game.Board.Sections;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Board;

/// <summary>The base of every view that carries sections: items, cells of a board, item cells of windows.</summary>
public class AssembleItem : AssetBehaviour, IRecycleItem
{
    /// <summary>Whether it waits in its pool.</summary>
    public bool IsRecycled;

    /// <summary>The sections in the order they were added; null before the first one and after a recycle.</summary>
    public List<UISection>? mSections;

    /// <summary>Where a section plays an exit that reaches over the neighbours; null to play it in place.</summary>
    public virtual Node? OverlayRoot => null;

    public virtual void AddListener()
    {
        IsRecycled = false;
        Node.Scale = Vector2.One;
    }

    public virtual void RemoveListener() => StopTipping();

    /// <param name="callback">Unused by the base.</param>
    public virtual void Recycle(Action? callback)
    {
        RemoveListener();
        DropSections(static section => section.Recycle(null));
    }

    /// <summary>Starts the glow that marks a merge target.</summary>
    public virtual void CanMergeLoopEff() { }

    /// <summary>Ends that glow.</summary>
    public virtual void FadeOutEff() { }

    public virtual void HideSections() => ForStayingSections(static section => section.Hide());

    /// <summary>Shows all sections but those that are playing their exit.</summary>
    public virtual void ShowSections() => ForStayingSections(static section => section.Show());

    /// <summary>Hides the sections that do not travel with a moving item.</summary>
    public void HideSectionsInMoving() => ForStayingSections(static section =>
    {
        if (section.HideInMoving) section.Hide();
    });

    /// <summary>Nudges towards the thing that it could merge with.</summary>
    public virtual void ShowTip(Vector2 dir) { }

    public virtual void StopTipping() { }

    protected override void OnDestroy()
    {
        RemoveListener();
        DropSections(static section => section.OnDestroy());
        base.OnDestroy();
    }

    void ForStayingSections(Action<UISection> action)
    {
        for (var i = (mSections?.Count ?? 0) - 1; i >= 0; i--)
            if (!mSections![i].IsRecycling) action(mSections[i]);
    }

    void DropSections(Action<UISection> drop)
    {
        if (mSections is not { } sections) return;
        mSections = null;
        for (var i = sections.Count - 1; i >= 0; i--) drop(sections[i]);
        ListPool<UISection>.Inst.Release(sections);
    }
}
