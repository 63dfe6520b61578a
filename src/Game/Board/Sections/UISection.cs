using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Core.Assets;

namespace Tarnmere.Game.Board.Sections;

/// <summary>A decoration that an item or a cell carries: a bubble, a lock, a cool-down ring. It owns one copy of its layout.</summary>
public abstract class UISection
{
    /// <summary>The root of that copy; null when there is no such layout.</summary>
    public Node? mTf;

    /// <summary>Where the layouts of sections lie; {0} is <see cref="Path"/>.</summary>
    public virtual string BasePath => "Assets/AddressableAsset/AboutMerge/Sections/{0}.prefab";
    public virtual string Path => "";

    public void CreateGo(Node parent)
    {
        if (ResourceManager.Inst.Load<Template>(string.Format(BasePath, Path), out var layout)) mTf = layout.Create(parent);
        BindUI();
    }

    /// <summary>Finds the parts of the copy.</summary>
    public virtual void BindUI() { }

    public virtual void RemoveListener() { }

    public virtual void OnDestroy()
    {
        RemoveListener();
        if (mTf == null) return;
        mTf.Destroy();
        ResourceManager.Inst.UnLoad(string.Format(BasePath, Path));
    }
}
