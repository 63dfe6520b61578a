using Tarnmere.Engine.Storage;
using Tarnmere.Game.App;
using Tarnmere.Game.Board;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Guide;
using Tarnmere.Game.Home;
using Tarnmere.Game.Tests.App;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Tests.Guide;

/// <summary>A new player on the main board who does what finger and bubble say, with the pointer alone.</summary>
sealed class Pupil : IDisposable
{
    /// <param name="before">Called at home, before the board is built.</param>
    public Pupil(Action? before = null) => Start(new MemoryDisk(), before);

    public Playing Game { get; private set; } = null!;

    public static GuideManager Guide => GuideManager.Inst;
    public static PlayerDataManager Player => PlayerDataManager.Inst;
    public static ForceGuideStep Step => Player.ForceGuideStep;

    /// <summary>How much light all masks together take away beside their holes, from 0 to 1.</summary>
    public static float Darkness(Node node)
    {
        var light = node.Get<Graphic>() is { } graphic && (graphic is HoleMask || node.Name == "mBlackMask") ? 1 - graphic.Color.A : 1;
        foreach (var child in node.Children)
            if (child is { Active: true, Suspended: false }) light *= 1 - Darkness(child);
        return 1 - light;
    }

    /// <summary>The state in which the maker chain begins: its order waits, and the maker and two eggs are among the cards.</summary>
    public static void BeforeMakerChain(string board = "")
    {
        MergeShell.LayOut(board, level: 5);
        Player.ForceGuideStep = ForceGuideStep.AllOver;
        Player.SetCurrentTaskRound(6);
        Player.SetPlayerTasksData([.. TableManager.Inst.GetTasksByRound(6)]);
        foreach (var id in (int[])[ConstData.kUseMakerMachineGuideItem2, ConstData.kUseMakerMachineGuideItem1, ConstData.kUseMakerMachineGuideItem1])
            Player.AddProp(id, refresh: false);
    }

    public GuideAim AwaitAim(double atMost = 10)
    {
        Game.Until(static () => Guide.Aim != null, atMost);
        return Guide.Aim!.Value;
    }

    /// <summary>Waits for the next thing that is asked for, and does it.</summary>
    public void Obey()
    {
        var aim = AwaitAim();
        if (aim.Gesture == GuideGesture.Drag) Drag(aim.From, aim.To);
        else Tap(aim.From);
        Game.Run(0.5);
    }

    /// <summary>Obeys until a step is reached. A window in which no guide speaks is left with the back key.</summary>
    public void FollowTo(ForceGuideStep goal, Action? beforeMove = null)
    {
        for (var moves = 0; !IsAt(goal); moves++)
        {
            Assert.True(moves < 150, $"Stuck at {Step}, with {Guide.Aim} under {UIManager.Inst.CurWnd}.");
            beforeMove?.Invoke();
            for (var i = 0; i < 60 && Guide.Aim == null && !IsAt(goal); i++) Game.Run(0.1);
            if (IsAt(goal)) return;
            if (Guide.Aim != null) Obey();
            else Game.Backend.Press(Key.Escape);
        }
    }

    /// <summary>Steps above the last one were added later, somewhere between the others.</summary>
    static bool IsAt(ForceGuideStep goal) => Step == goal || Step > goal && Step <= ForceGuideStep.FinalOver;

    public void Tap(Vector2 place)
    {
        Point(place, true);
        Point(place, false);
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        for (var i = 0; i <= 6; i++) Point(Vector2.Lerp(from, to, i / 6f), true);
        Game.Run(ConstData.SS_Time);
        Point(to, false);
    }

    public void Point(Vector2 place, bool isPressed)
    {
        (Game.Backend.Pointer, Game.Backend.IsPressed) = (Game.Host.Canvas.ToPixels(place), isPressed);
        Game.Run(0.01);
    }

    /// <summary>Closes the game, starts it again and goes to the board.</summary>
    public void Reopen()
    {
        Game.Host.Quit();
        var now = Game.Host.Clock.Now;
        Start(Game.Kill(), null, now);
    }

    public void Dispose() => Game.Dispose();

    void Start(IDisk disk, Action? before, DateTimeOffset? now = null)
    {
        Game = new Playing(disk, now);
        Game.Backend.Height = 1540;
        Game.Host.Preferences.Set(ConstData.kFirstEnterGame, 1);
        Game.SkipGreetings(skipsTutorial: false);
        Game.Until(static () => Playing.IsAtHome && HomeWnd.Current != null, atMost: 30);
        before?.Invoke();
        Shell.inst.GoToMerge();
        Game.Until(static () => MergeShell.Inst is { mMergeInited: true } && !UIManager.Inst.IsLoadingShown && UIManager.Inst.MFreezeTag != FreezeLayer.All);
    }
}
