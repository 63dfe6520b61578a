using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Text;
using Tarnmere.Tests;

namespace Tarnmere.Screen.Tests;

public class StageTests
{
    /// <summary>Look at the pictures too: artifacts/screens/stage-*.png.</summary>
    [WindowFact]
    public void EverythingAtOnceStaysInOrderAtEverySize()
    {
        using var player = new WindowPlayer { FrameTime = 1 / 20.0 };
        // The stage is built of the game's pieces.
        Vocabulary.Current.Add(typeof(Tarnmere.Game.App.Game).Assembly);
        Stage.Show(player.Host);
        foreach (var (width, height) in new[] { (600, 1000), (600, 1200), (1120, 630), (1200, 2000) })
        {
            player.Resize(width, height);
            for (var i = 0; i < 30; i++) player.Frame();
            player.Photograph($"stage-{width}x{height}");

            // What leaves the screen or its own window cannot be read.
            var labels = new List<Label>();
            player.Host.Root.CollectBelow(labels);
            var screen = player.Host.Root.Rect;
            Assert.All(labels.Where(static l => l.Node.GetAbove<RecyclingList>() == null), label =>
            {
                var bounds = label.Node.BoundsIn(player.Host.Root);
                Assert.True(bounds.Intersect(screen) == bounds, $"\"{label.Text}\" leaves a window of {width} x {height}.");
            });
        }
    }
}
