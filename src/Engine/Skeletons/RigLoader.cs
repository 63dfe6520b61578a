using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Skeletons;

/// <summary>Loads rigs together with their templates and pictures.</summary>
public sealed class RigLoader : IAssetLoader
{
    public string Kind => "rig";
    public Type Makes => typeof(RigData);

    public object Read(AssetSource source)
    {
        var file = RigFile.Parse(source.Address, source.Text);
        // A rig without a template is complete and can be validated here; the others need their template first.
        if (file.Template == null) new RigCompiler(file, static _ => null).Compile();
        return file;
    }

    public IReadOnlyList<string> Needs(object read, AssetSource source)
    {
        var file = (RigFile)read;
        return file.Template == null ? [.. file.Pictures] : [file.Template, .. file.Pictures];
    }

    public object Finish(object read, AssetSource source, Host host)
    {
        var file = (RigFile)read;
        file = file.Complete(address => host.Assets.Loaded<RigData>(address)?.File);
        return new RigCompiler(file, host.Assets.Loaded<Sprite>).Compile();
    }

    public void Unload(object asset) { }
}
