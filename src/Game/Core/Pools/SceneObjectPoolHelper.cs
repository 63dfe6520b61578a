using Tarnmere.Engine.Layouts;

namespace Tarnmere.Game.Core.Pools;

/// <summary>Makes pools that belong to one window or view.</summary>
public static class SceneObjectPoolHelper
{
    /// <param name="template">What is copied; a layout gives it to a field of its window.</param>
    /// <param name="parent">Where the copies hang, in use or not.</param>
    public static SceneObjectPool<T> GetNewSceneObjectPool<T>(Template template, Node parent) where T : Component => new(template, parent);
}
