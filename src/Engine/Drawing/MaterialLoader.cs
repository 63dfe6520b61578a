using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Drawing;

/// <summary>Loads picture shaders. All users of an address share one material; a graphic that needs its own values copies it.</summary>
public sealed class MaterialLoader : IAssetLoader
{
    public string Kind => "material";
    public Type Makes => typeof(Material);

    public object Read(AssetSource source) => ShaderSource.Parse(source.Address, source.Text);
    public object Finish(object read, AssetSource source, Host host) => new Material(host.Backend.Graphics.CompileShader((ShaderSource)read));

    /// <summary>Copies may outlive the asset: compiled shaders are few and small and stay.</summary>
    public void Unload(object asset) { }
}
