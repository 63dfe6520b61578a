using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Board.Sections;

/// <summary>Decorations of one kind for reuse: bubbles, locks, cool-down rings.</summary>
public sealed class SectionPool<T> where T : UISection, new()
{
    static readonly Holder<SectionPool<T>> Instance = new(static () => new SectionPool<T>());

    readonly Stack<T> _idle = [];

    SectionPool() => MergePools.Add(typeof(T), ClearPool);

    public static SectionPool<T> Inst => Instance.Value;

    /// <summary>A section under this parent, as it was left; its owner shows it.</summary>
    public T Get(Node parent)
    {
        if (_idle.TryPop(out var section) && section.mTf is { Exists: true })
        {
            section.mTf.BeginUse();
            section.mTf.SetParent(parent, keepPlace: false);
            return section;
        }
        section = new T();
        section.CreateGo(parent);
        section.mTf?.BeginUse();
        return section;
    }

    public void Release(T section)
    {
        if (section.mTf is not { Exists: true }) return;
        var place = Parking.Find(ConstData.kSectionPoolRootTag);
        if (section.mTf.Parent == place)
        {
            Log.Error($"A {typeof(T).Name} was given back twice.");
            return;
        }
        section.mTf.EndUse();
        Parking.Put(section.mTf, place);
        _idle.Push(section);
    }

    public void ClearPool()
    {
        while (_idle.TryPop(out var section)) section.OnDestroy();
        Instance.Forget();
    }
}
