using Tarnmere.Engine.Layouts;

namespace Tarnmere.Game.Core.Pools;

/// <summary>Makes pools that belong to one window or view.</summary>
public static class SceneObjectPoolHelper
{
    /// <param name="template">The template, usually bound to a field by the window's layout.</param>
    /// <param name="parent">The parent of all copies, in use or not.</param>
    public static SceneObjectPool<T> GetNewSceneObjectPool<T>(Template template, Node parent) where T : Component => new(template, parent);
}
