using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Tests.Assets;

public sealed class AssetStoreTests : EngineFixture
{
    const string Green = "Assets/Kit/green.png", Blue = "Assets/Kit/blue.png", Notes = "Assets/Notes.txt", Set = "Assets/Kit.spriteatlas";

    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public AssetStoreTests()
    {
        File.WriteAllText(Path.Combine(_folder, "n.text"), "hello");
        File.WriteAllText(Path.Combine(_folder, "s.sprites"), $"{Green}\n{Blue}\n");
        var catalog = new Catalog(
        [
            new CatalogEntry("p.page", "page", "p.page", 0, "256 128 Kit"),
            new CatalogEntry(Green, "sprite", "p.page", 0, "4 4 100 60 50 30 5 6 7 8"),
            new CatalogEntry(Blue, "sprite", "p.page", 0, "112 4 20 20 10 10"),
            new CatalogEntry(Notes, "text", "n.text", 5, ""),
            new CatalogEntry(Set, "sprites", "s.sprites", 5, ""),
            new CatalogEntry("Assets/Gone.txt", "text", "gone.text", 5, ""),
        ]);
        Host.Assets.Open(new ContentFolder(_folder, Catalog.Parse(catalog.ToString())));
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void PicturesOfOnePageShareItsTextureUntilTheLastHasGone()
    {
        var green = Host.Assets.Load<Sprite>(Green)!;
        var blue = Host.Assets.Load<Sprite>(Blue)!;
        Assert.Same(green.Texture, blue.Texture);
        Assert.Equal((new Vector2(50, 30), new Edges(5, 6, 7, 8)), (green.Size, green.Border));
        Assert.Equal(new Vector4(4 / 256f, 4 / 128f, 104 / 256f, 64 / 128f), green.Uv);

        Host.Assets.Release(Green);
        Run(60);
        Assert.False(green.Texture.IsReleased);
        Host.Assets.Release(Blue);
        Run(60);
        Assert.True(green.Texture.IsReleased);
    }

    [Fact]
    public void ASecondLoadNeedsASecondRelease()
    {
        var first = Host.Assets.Load<Sprite>(Green);
        Assert.Same(first, Host.Assets.Load<Sprite>(Green));
        Host.Assets.Release(Green);
        Host.Assets.UnloadIdle();
        Assert.Same(first, Host.Assets.Loaded<Sprite>(Green));
        Host.Assets.Release(Green);
        Host.Assets.UnloadIdle();
        Assert.Null(Host.Assets.Loaded<Sprite>(Green));
    }

    [Fact]
    public void ASetGivesItsPicturesByName()
    {
        var set = Host.Assets.Load<SpriteSet>(Set)!;
        Assert.Equal(new Vector2(10, 10), set.Find("blue")!.Size);
        Assert.Null(set.Find("red"));
    }

    [Fact]
    public void WhatWasReadAheadCountsForTheFirstLoadOnly()
    {
        var folder = new ContentFolder(_folder, new Catalog([new CatalogEntry(Notes, "text", "n.text", 5, "")]));
        folder.ReadAhead(Notes, "Assets/Unknown.txt");
        Host.Assets.Open(folder);
        Assert.Equal("hello", Host.Assets.Load<string>(Notes));
        Host.Assets.Release(Notes);
        Host.Assets.UnloadIdle();
        File.WriteAllText(Path.Combine(_folder, "n.text"), "again");
        Assert.Equal("again", Host.Assets.Load<string>(Notes));
    }

    [Fact]
    public void ALoadInTheBackgroundEndsInALaterFrame()
    {
        string? result = null;
        Host.Assets.LoadLater<string>(Notes, null, text => result = text);
        Assert.Null(result);
        Frame();
        Assert.Equal("hello", result);
    }

    [Fact]
    public void ALoadInTheBackgroundTakesAsLongAsTheBackendSays()
    {
        Backend.LoadTime = static address => address == Notes ? 2 : 0;
        string? notes = null;
        SpriteSet? set = null;
        Host.Assets.LoadLater<string>(Notes, null, text => notes = text);
        Host.Assets.LoadLater<SpriteSet>(Set, null, pictures => set = pictures);
        Run(1.9);
        Assert.NotNull(set);
        Assert.Null(notes);
        Run(0.2);
        Assert.Equal("hello", notes);

        // What is in memory needs no time.
        Host.Assets.LoadLater<string>(Notes, null, text => notes = $"{text} again");
        Frame();
        Assert.Equal("hello again", notes);
    }

    [Theory]
    [InlineData("Assets/Nothing.txt")]
    [InlineData("Assets/Gone.txt")]
    [InlineData(Green)]
    [ExpectsError("Gone.txt"), ExpectsError("not a String")]
    public void WhatCannotBeLoadedAsAskedGivesNullAndALineInTheLog(string address)
    {
        Assert.Null(Host.Assets.Load<string>(address));
        var calls = new List<string?>();
        Host.Assets.LoadLater<string>(address, null, calls.Add);
        Run(0.1);
        Assert.Equal([null], calls);
        Assert.Contains(Logged, line => line.Contains(address));
    }

    [Fact]
    public void TheResultIsDroppedWhenTheOwnerHasGone()
    {
        var node = new Node("owner", Root);
        var owner = node.Add<Group>();
        Host.Assets.LoadLater<string>(Notes, owner, _ => Assert.Fail("Nobody waits for it."));
        node.DestroyNow();
        Run(0.1);
        Host.Assets.UnloadIdle();
        Assert.Null(Host.Assets.Loaded<string>(Notes));
    }

    [Fact]
    public void WhatWasLoadedForAnOwnerGoesWithIt()
    {
        var node = new Node("owner", Root);
        var owner = node.Add<Group>();
        Host.Assets.LoadLater<string>(Notes, owner);
        Run(0.1);
        // A long life, in which what has ended is forgotten.
        for (var i = 0; i < 20; i++) owner.Own(Root.Sequence()).Kill();
        Host.Assets.UnloadIdle();
        Assert.Equal("hello", Host.Assets.Loaded<string>(Notes));

        node.DestroyNow();
        Host.Assets.UnloadIdle();
        Assert.Null(Host.Assets.Loaded<string>(Notes));
    }
}
