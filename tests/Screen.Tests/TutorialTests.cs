using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Guide;
using Tarnmere.Game.UI;

namespace Tarnmere.Screen.Tests;

public sealed class TutorialTests
{
    /// <summary>Look at the pictures too: artifacts/screens/tutorial-*.png. Halfway, the window goes from 1:2 to 3:5.</summary>
    [WindowFact]
    public void ANewcomerFollowsTheFingerFromTheFilmToTheEndOfTheFirstChain()
    {
        var player = new WindowPlayer(width: 400, height: 800) { FrameTime = 1 / 10.0 };
        using var visitor = new Visitor(player);
        visitor.ComeHomeWithoutPatience(skipsGreetings: false);
        for (var move = 1; PlayerDataManager.Inst.IsInForceGuide(); move++)
        {
            Assert.True(move < 40, $"Stuck at {PlayerDataManager.Inst.ForceGuideStep} under {UIManager.Inst.CurWnd}.");
            Wait(player, UIManager.Inst.IsWndOpen(WindowType.DialogWnd) ? 1 : 5, until: static () => GuideManager.Inst.Aim != null);
            if (GuideManager.Inst.Aim == null)
            {
                // A talk or an offer.
                player.PressKey(Key.Escape);
                continue;
            }
            if (PlayerDataManager.Inst.ForceGuideStep == ForceGuideStep.ClickBoat1) player.Resize(480, 800);
            Wait(player, 1.2);
            player.Photograph($"tutorial-{move:00}");
            if (GuideManager.Inst.Aim is { } aim) Obey(player, aim);
            Wait(player, 0.5);
        }
        Assert.DoesNotContain(PlayerDataManager.Inst.GetCurrentTaskData(), static task => task.TaskID == 1);
        Assert.Empty(visitor.Complaints);
    }

    static void Wait(Player player, double seconds, Func<bool>? until = null)
    {
        for (var left = seconds; left > 0 && until?.Invoke() != true; left -= player.FrameTime) player.Frame();
    }

    static void Obey(Player player, GuideAim aim)
    {
        MoveTo(aim.From);
        player.Press();
        player.Until(static () => Pointer.IsDown);
        if (aim.Gesture == GuideGesture.Drag)
        {
            MoveTo((aim.From + aim.To) / 2);
            MoveTo(aim.To);
        }
        player.Release();
        player.Until(static () => !Pointer.IsDown);

        void MoveTo(Vector2 place)
        {
            var pixel = player.Host.Canvas.ToPixels(place);
            player.MoveTo((int)pixel.X, (int)pixel.Y);
            player.Until(() => Vector2.Distance(Pointer.Position, place) < 5);
        }
    }
}
