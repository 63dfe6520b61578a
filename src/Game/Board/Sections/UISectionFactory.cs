using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Core.Assets;

namespace Tarnmere.Game.Board.Sections;

/// <summary>Loads the templates of sections once and keeps them until the board is left.</summary>
public static class UISectionFactory
{
    static readonly Holder<Dictionary<string, Template>> prefabDic = new(static () => []);

    /// <summary>An instance of the template; null when it cannot be loaded, which the next request tries again.</summary>
    public static Node? CreateSectionGameObject(string path, Node parent)
    {
        if (!prefabDic.Value.TryGetValue(path, out var template))
        {
            if (!ResourceManager.Inst.Load(path, out template)) return null;
            prefabDic.Value.Add(path, template);
        }
        return template.Create(parent);
    }

    public static void UnLoadSectionPrefabs()
    {
        foreach (var path in prefabDic.Value.Keys) ResourceManager.Inst.UnLoad(path);
        prefabDic.Forget();
    }
}
