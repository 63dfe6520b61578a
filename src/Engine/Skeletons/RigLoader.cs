using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Skeletons;

/// <summary>Loads rigs together with their template and their pictures.</summary>
public sealed class RigLoader : IAssetLoader
{
    public string Kind => "rig";
    public Type Makes => typeof(RigData);

    public object Read(AssetSource source)
    {
        var file = RigFile.Parse(NameOf(source.Address), source.Text);
        // A rig without a template is complete, so its mistakes show here; the others need their template for that.
        if (file.Template == null) new RigCompiler(file, static _ => null).Compile();
        return file;
    }

    public object Finish(object read, AssetSource source, Host host)
    {
        var file = (RigFile)read;
        if (file.Template != null)
        {
            var template = host.Assets.Load<RigData>(file.Template) ??
                throw new ContentFault(file.TemplateLine, $"There is no template {file.Template}.");
            file = file.On(template.File);
        }
        return new RigCompiler(file, host.Assets.Load<Sprite>).Compile();
    }

    public void Unload(object asset) { }

    static string NameOf(string address) => address[(address.LastIndexOf('/') + 1)..];
}
