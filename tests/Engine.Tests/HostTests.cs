namespace Tarnmere.Engine.Tests;

public class HostTests : EngineFixture
{
    static readonly List<string> Calls = [];

    public HostTests() => Calls.Clear();

    sealed class Steps : Component
    {
        public float FixedTime;

        protected internal override void OnDragStep() => Calls.Add("drag");
        protected internal override void OnFixedStep()
        {
            Calls.Add("fixed");
            FixedTime += Time.FixedDelta;
        }
        protected internal override void OnUpdate() => Calls.Add("update");
        protected internal override void OnAnimate() => Calls.Add("animate");
    }

    [Fact]
    public void AFrameHasItsOrder()
    {
        var steps = new Node("steps", Root).Add<Steps>();
        IEnumerator<Wait> Task()
        {
            yield return Wait.NextFrame;
            Calls.Add("task");
            steps.Node.Destroy();
            yield return Wait.EndOfFrame;
            Calls.Add("end " + steps.Exists);
        }
        new Node("n", Root).Add(new Owner()).StartTask(Task());
        Root.Animate(0, 1, 1, _ => Calls.Add("tween"));
        Frame(0.02);
        Assert.Equal("drag fixed update task tween animate end True", string.Join(' ', Calls));
        Assert.False(steps.Exists);
    }

    sealed class Owner : Component;

    [Fact]
    public void FixedStepsKeepToTheClockAndALongFrameIsCut()
    {
        var steps = Root.Add<Steps>();
        Run(2);
        Assert.Equal(100, Calls.Count(c => c == "fixed"));
        var before = Time.SinceStart;
        Frame(30);
        Assert.Equal(1 / 3.0, Time.SinceStart - before, 3);
        Time.Scale = 0;
        var steps0 = steps.FixedTime;
        Run(1);
        Assert.Equal(steps0, steps.FixedTime);
        Assert.Equal(33, Time.RealSinceStart, 3);
    }

    /// <summary>The player pressed "restart", was warned and stayed. The next quit is only that.</summary>
    [Fact]
    public void ARefusedRestartIsForgotten()
    {
        Host.MayQuit = static () => false;
        Host.Restart();
        Assert.False(Host.IsQuitting || Host.StartsAgain);
        Host.QuitAnyway();
        Assert.False(Host.StartsAgain);
    }

    [Fact]
    [ExpectsError("disk full")]
    public void QuittingIsRaisedOnceForEveryListener()
    {
        var saved = 0;
        Host.Quitting.Listen(() => throw new IOException("disk full"));
        Host.Quitting.Listen(() => saved++);
        Backend.IsClosed = true;
        Assert.False(Host.RunFrame());
        Host.Quit();
        Assert.Equal(1, saved);
        Assert.Single(Logged);
    }

    [Fact]
    [ExpectsError("takes no children")]
    public void ClosingTheEngineEndsEverythingThoughHooksMakeNewThings()
    {
        var node = new Node("service", Root);
        node.Add<Reborn>();
        Host.Dispose();
        Assert.False(node.Exists);
        Assert.False(Root.Exists);
        Assert.Equal(0, Root.ChildCount);
        Assert.False(Host.IsRunning);
    }

    sealed class Reborn : Component
    {
        protected override void OnDisable() => new Node("again", Host.Root).Add<Reborn>();
        protected override void OnDestroy() => new Node("again", Host.Root).Add<Reborn>();
    }

    [Fact]
    public void AFrameInWhichNothingHappensAllocatesNothing()
    {
        for (var i = 0; i < 100; i++)
        {
            var node = new Node("n", Root);
            node.Add<Idle>();
            node.Add<Group>();
            node.Add<Owner>().StartTask(Waiting());
            node.MoveXTo(100, 1000);
        }
        Run(0.5);
        Assert.Equal(0, Allocated(() => Run(0.5)));

        static IEnumerator<Wait> Waiting()
        {
            while (true) yield return Wait.NextFrame;
        }
    }

    sealed class Idle : Component
    {
        float _time;
        protected internal override void OnUpdate() => _time += Time.Delta;
        protected internal override void OnFixedStep() => _time -= Time.FixedDelta;
    }
}
