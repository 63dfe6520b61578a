using Tarnmere.Engine.Assets;
using Tarnmere.Game.Core.Assets;

namespace Tarnmere.Game.Tests.Core.Assets;

public sealed class AssetTests : EngineFixture
{
    const string Notes = "Assets/Notes.txt", Fish = "Assets/Fish.spriteatlas", Boats = "Assets/Boats.spriteatlas";

    readonly string _folder = Directory.CreateTempSubdirectory("assets").FullName;
    readonly Window _window;

    public AssetTests()
    {
        File.WriteAllText(Path.Combine(_folder, "notes"), "hello");
        File.WriteAllText(Path.Combine(_folder, "fish"), "Assets/bream.png\nAssets/shark.png\n");
        File.WriteAllText(Path.Combine(_folder, "boats"), "Assets/ferry.png\n");
        Host.Assets.Open(new ContentFolder(_folder, new Catalog(
        [
            new CatalogEntry("page", "page", "page", 0, "64 64 Kit"),
            new CatalogEntry("Assets/bream.png", "sprite", "page", 0, "0 0 20 10 40 20"),
            new CatalogEntry("Assets/shark.png", "sprite", "page", 0, "0 20 20 10 90 30"),
            new CatalogEntry("Assets/ferry.png", "sprite", "page", 0, "0 40 20 10 60 60"),
            new CatalogEntry(Notes, "text", "notes", 5, ""),
            new CatalogEntry(Fish, "sprites", "fish", 5, ""),
            new CatalogEntry(Boats, "sprites", "boats", 5, ""),
        ])));
        _window = new Node("window", Root).Add<Window>();
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void AnAssetLoadedTwiceNeedsTwoReleases()
    {
        Assert.True(ResourceManager.Inst.Load<string>(Notes, out var first));
        Assert.True(ResourceManager.Inst.Load<string>(Notes, out var second));
        Assert.Same(first, second);
        ResourceManager.Inst.UnLoad(Notes);
        Assert.True(IsLoaded(Notes));
        ResourceManager.Inst.UnLoad(Notes);
        Assert.False(IsLoaded(Notes));
    }

    [Fact]
    public void GivingBackTooOftenTakesNothingFromOthers()
    {
        using var layout = Host.Assets.LoadLater<string>(Notes, null);
        ResourceManager.Inst.Load<string>(Notes, out _);
        for (var i = 0; i < 3; i++) ResourceManager.Inst.UnLoad(Notes);
        ResourceManager.Inst.UnLoad("Assets/Nothing.txt");
        ResourceManager.Inst.UnLoad("");
        ResourceManager.Inst.UnLoad((string?)null);
        ResourceManager.Inst.UnLoad((IAssetData?)null);
        Frame();
        Assert.True(IsLoaded(Notes));
    }

    [Theory]
    [InlineData("Assets/Nothing.txt", null)]
    [InlineData(Notes, "hello")]
    public void ALoadInTheBackgroundEndsInALaterFrameWithOneOfItsCallbacks(string address, string? expected)
    {
        var answers = new List<string?>();
        var handle = ResourceManager.Inst.LoadAsync<string>(address, answers.Add, () => answers.Add(null));
        Assert.True(handle is { IsValid: true, IsLoading: true, Result: null });
        Assert.Empty(answers);
        Run(0.1);
        Assert.Equal([expected], answers);
        Assert.Equal((expected != null, true, expected), (handle.IsValid, handle.IsDone, handle.Result));
        handle.Release();
        handle.Release();
        Assert.False(IsLoaded(address));
    }

    [Fact]
    public void AReleasedPendingLoadRunsNoCallback()
    {
        var handle = ResourceManager.Inst.LoadAsync<string>(Notes, _ => Assert.Fail("Nobody waits for it."), () => Assert.Fail("It has not failed."));
        handle.Release();
        Run(0.1);
        Assert.False(handle.IsValid || IsLoaded(Notes));
    }

    [Fact]
    public void AComponentGivesEverythingBackWhenItIsDestroyed()
    {
        _window.Load<string>(Notes, out _);
        _window.Load<string>(Notes, out _);
        _window.LoadAnsyc<SpriteSet>(Fish);
        Run(0.1);
        Assert.True(IsLoaded(Notes) && IsLoaded(Fish));
        _window.Node.DestroyNow();
        Assert.False(IsLoaded(Notes) || IsLoaded(Fish));
    }

    [Fact]
    public void AtlasSpritesAppearAfterTheLoadAndThenFromTheCache()
    {
        Image first = NewImage(), second = NewImage(), third = NewImage();
        _window.SetSpriteFromAtlasAnsyc(Fish, "bream", first, setNative: true);
        _window.SetSpriteFromAtlasAnsyc(Fish, "shark", second);
        Assert.False(first.Node.Active || second.Node.Active);
        Run(0.1);
        _window.SetSpriteFromAtlasAnsyc(Fish, "shark", third);
        Assert.Equal(["bream", "shark", "shark"], new[] { first, second, third }.Select(i => i.Picture!.Name));
        Assert.Equal(new Vector2(40, 20), first.Node.Size);
        Assert.True(first.Node.Active && second.Node.Active && third.Node.Active);

        _window.UnLoadAll();
        Assert.False(IsLoaded(Fish));
    }

    [Fact]
    public void AnImageShowsTheLastRequestedSprite()
    {
        var image = NewImage();
        _window.SetSpriteFromAtlasAnsyc(Fish, "bream", image);
        Run(0.1);
        _window.SetSpriteFromAtlasAnsyc(Boats, "ferry", image);
        _window.SetSpriteFromAtlasAnsyc(Fish, "shark", image);
        Run(0.1);
        Assert.Equal("shark", image.Picture!.Name);
    }

    [Theory]
    [InlineData("Assets/Nothing.spriteatlas", "bream")]
    [InlineData(Fish, "whale")]
    public void AMissingSpriteLeavesTheImageHiddenAndIsReported(string atlas, string name)
    {
        var image = NewImage();
        var hasFailed = false;
        _window.SetSpriteFromAtlasAnsyc(atlas, name, image, failCallback: () => hasFailed = true);
        Run(0.1);
        Assert.True(hasFailed);
        Assert.False(image.Node.Active);
    }

    Image NewImage() => new Node("image", Root).Add<Image>();

    bool IsLoaded(string address)
    {
        Host.Assets.UnloadIdle();
        return Host.Assets.Loaded<object>(address) != null;
    }

    sealed class Window : AssetBehaviour;
}
