using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Board.Sections;

/// <summary>Adds, finds and removes the sections of a host by their kind.</summary>
public static class AssembleItemExtern
{
    /// <summary>The host's section of this kind, taken from its pool if there is none yet. One that is leaving stays after all.</summary>
    /// <param name="p">Parent of a new section; null for the host itself.</param>
    public static T AddSection<T>(this AssembleItem item, Node? p = null) where T : UISection, new()
    {
        if (item.GetSection<T>() is { } carried)
        {
            if (carried.IsRecycling) carried.Show();
            return carried;
        }
        var section = SectionPool<T>.Inst.Get(p ?? item.Node);
        section.Attach(item, static idle => SectionPool<T>.Inst.Release((T)idle));
        section.AddListener();
        (item.mSections ??= ListPool<UISection>.Inst.Get()).Add(section);
        section.mTf?.Position = Vector2.Zero;
        return section;
    }

    public static T? GetSection<T>(this AssembleItem item) where T : UISection
    {
        if (item.mSections == null) return null;
        foreach (var section in item.mSections)
            if (section is T found) return found;
        return null;
    }

    /// <summary>Returns the section to its pool at once, if the host has one.</summary>
    public static void RemoveSection<T>(this AssembleItem item) where T : UISection => item.GetSection<T>()?.ReturnToPool();

    /// <summary>Removes the section after its exit animation, if the host has one.</summary>
    /// <param name="gone">Called once it is removed; never when it was shown again or removed otherwise in between.</param>
    public static void RecycleSection<T>(this AssembleItem item, Action? gone = null) where T : UISection
    {
        if (item.GetSection<T>() is not { } section) return;
        section.Recycle(() =>
        {
            section.ReturnToPool();
            gone?.Invoke();
        });
        if (!section.HasExit) gone?.Invoke();
    }
}
