using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Data;
using Tarnmere.Game.Home;

namespace Tarnmere.Game.Tests.Home;

/// <summary>The real home scene, without its window.</summary>
public abstract class HomeFixture : EngineFixture
{
    protected HomeFixture()
    {
        var content = ContentFolder.Find();
        foreach (var folder in new[] { ContentFolder.Renewable, ContentFolder.Installed }) Host.Assets.Open(ContentFolder.Open(Path.Combine(content, folder)));
        Vocabulary.Current.Add(typeof(GameBgLayer).Assembly);
    }

    protected static PlayerDataManager Player => PlayerDataManager.Inst;
    protected static GameBgLayer Home => GameBgLayer.Inst!;
    protected static FishDecLayer Aquarium => Home.m_pFishDecLayer;

    protected static IEnumerable<FishSprite> Swimming =>
        Aquarium.m_pFishNode.Children.Select(static n => n.Get<FishSprite>()!).Where(static f => f.GetStarMove);

    protected static IReadOnlyList<Node> Decorations => Aquarium.m_pDecNode.Children;

    protected void Open()
    {
        var scene = Host.Scenes.Load("Assets/Scenes/ZRHomeScene");
        for (var i = 0; i < 1000 && !scene.HasEnded; i++) Frame(0);
        Frame();
    }
}
