using Tarnmere.Engine.Storage;
using Tarnmere.Game.Core.Localisation;
using Tarnmere.Game.Data;

namespace Tarnmere.Screen.Tests;

public sealed class FirstVisitTests
{
    /// <summary>Look at the pictures too: artifacts/screens/visit-*.png.</summary>
    [WindowTheory]
    [InlineData(600, 1200, LanguageEnum.German)]
    [InlineData(600, 1000, LanguageEnum.Thai)]
    [InlineData(1280, 720, LanguageEnum.Korean)]
    public void ANewcomerLooksRoundWithThePointerAndIsKnownTheNextTime(int width, int height, LanguageEnum language)
    {
        var disk = new MemoryDisk();
        var player = new WindowPlayer(disk, width, height) { FrameTime = 1 / 20.0 };
        var station = 0;
        using (var visitor = new Visitor(player, name => player.Photograph($"visit-{width}x{height}-{++station}-{name}")))
        {
            visitor.ComeHomeWithoutPatience();
            visitor.Choose(language);
            player.Click(visitor.AskToLeave());
            Assert.True(player.Host.IsQuitting);
            Assert.Empty(visitor.Complaints);
        }

        using var next = new Visitor(new HeadlessPlayer(disk));
        next.ComeHome(seesFilm: false);
        Assert.Equal(language, PlayerDataManager.Inst.GetLanguage());
        Assert.Empty(next.Complaints);
    }
}
