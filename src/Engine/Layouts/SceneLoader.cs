namespace Tarnmere.Engine.Layouts;

/// <summary>
/// Holds the current scene and switches to another. A scene is a layout; what is attached to <see cref="Host.Root"/> directly
/// is no part of it and survives the change.
/// </summary>
public sealed class SceneLoader
{
    readonly Host _host;
    Template? _template;
    int _requests;

    internal SceneLoader(Host host) => _host = host;

    /// <summary>The running scene; null before the first one.</summary>
    public Node? Current { get; private set; }

    /// <summary>
    /// Raised for every scene, the first one included, when its components have been created and before their first
    /// frame. Passes the last part of its address.
    /// </summary>
    public Signal<string> Loaded { get; } = new();

    /// <summary>
    /// Loads a scene with all that it names in the background, then destroys the old one and starts the new one. The
    /// old one goes on until then, and stays if the new one fails to load. Of several requests the last one counts.
    /// </summary>
    public IEnding Load(string address)
    {
        var request = ++_requests;
        return _host.Assets.LoadLater<Template>(address, null, template =>
        {
            if (template == null) return;
            if (request == _requests) Change(template);
            else _host.Assets.Release(address);
        });
    }

    void Change(Template template)
    {
        if (Current is { Exists: true }) Current.DestroyNow();
        if (_template != null) _host.Assets.Release(_template.Address);
        _template = template;

        Current = template.Create();
        Current.Name = template.Address[(template.Address.LastIndexOf('/') + 1)..];
        Current.SetParent(_host.Root, keepPlace: false);
        // Nodes that survive a scene change are drawn over the scene.
        Current.MoveToFirst();
        Loaded.Raise(Current.Name);
    }
}
