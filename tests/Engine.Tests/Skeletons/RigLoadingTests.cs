using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Skeletons;

namespace Tarnmere.Engine.Tests.Skeletons;

public sealed class RigLoadingTests : EngineFixture
{
    const string Fish = "Assets/Fish/1014.asset", Picture = "Assets/Fish/1014.png";

    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    [ExpectsError("Whale")]
    public void ARigBringsItsTemplatesAndPicturesAndLetsThemGo()
    {
        var entries = new List<CatalogEntry>
        {
            new("p.page", "page", "p.page", 0, "256 128 Fish"),
            new(Picture, "sprite", "p.page", 0, "4 4 100 60 50 30"),
        };
        Add(RigFile.Templates + "Fish", "picture main\nslot fish shows main\nanimation idle 1\n  fish opacity 0 0.5");
        Add(RigFile.Templates + "Drift", "template Fish\nanimation idle 2");
        Add(Fish, $"template Drift\npicture {Picture}");
        Add("Assets/Fish/lost.asset", "template Whale");
        Host.Assets.Open(new ContentFolder(_folder, new Catalog([.. entries])));

        var rig = Host.Assets.Load<RigData>(Fish)!;
        Assert.Equal(2, rig.LengthOf("idle"));
        Assert.Equal(new Vector2(50, 30), new Node("fish", Root).Add(new RigView { Rig = rig }).Bounds.Size);
        Assert.Null(Host.Assets.Load<RigData>("Assets/Fish/lost.asset"));
        Assert.Contains(Logged, line => line.Contains("Whale"));

        Host.Assets.Release(Fish);
        Host.Assets.UnloadIdle();
        Assert.Null(Host.Assets.Loaded<Sprite>(Picture));

        void Add(string address, string text)
        {
            var file = $"{entries.Count}.rig";
            File.WriteAllText(Path.Combine(_folder, file), text);
            entries.Add(new CatalogEntry(address, "rig", file, text.Length, ""));
        }
    }
}
