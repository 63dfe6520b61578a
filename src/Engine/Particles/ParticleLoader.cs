using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Skeletons;

namespace Tarnmere.Engine.Particles;

/// <summary>Loads particle effects with their pictures.</summary>
public sealed class ParticleLoader : IAssetLoader
{
    public string Kind => "particles";
    public Type Makes => typeof(ParticleData);

    public object Read(AssetSource source)
    {
        var statements = Statement.Parse(source.Address, source.Text);
        // Syntax errors are thrown here; the pictures are loaded later.
        ParticleReader.Read(source.Address, statements, static _ => null);
        return statements;
    }

    public IReadOnlyList<string> Needs(object read, AssetSource source) =>
        [.. from statement in (List<Statement>)read where statement.Words is ["picture", _] select statement.Words[1]];

    public object Finish(object read, AssetSource source, Host host) =>
        ParticleReader.Read(source.Address, (List<Statement>)read, host.Assets.Loaded<Sprite>);

    public void Unload(object asset) { }
}
