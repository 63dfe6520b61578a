namespace Tarnmere.Engine.Tests.Tweens;

public class TweenTests : EngineFixture
{
    readonly Node _node;

    public TweenTests() => _node = new Node("icon", Root);

    [Fact]
    public void AMoveSlowsDownAndArrivesExactly()
    {
        var move = _node.MoveTo(new Vector2(100.3f, -70.1f), 0.2f);
        Run(0.1);
        Assert.Equal(100.3f * 0.75f, _node.Position.X, 2);
        Run(0.1);
        Assert.Equal(new Vector2(100.3f, -70.1f), _node.Position);
        Assert.True(move.HasEnded);
    }

    [Fact]
    public void ItEndsInTheFrameInWhichAWaitOfTheSameLengthIsDue()
    {
        var task = _node.Add<Behaviour>().StartTask(Wait());
        var tween = _node.ScaleTo(2, 0.2f);
        for (var i = 0; i < 11; i++) Frame();
        Assert.True(task.IsRunning && tween.IsRunning);
        Frame();
        Assert.True(task.HasEnded && tween.HasEnded);

        static IEnumerator<Wait> Wait() { yield return Tasks.Wait.Seconds(0.2f); }
    }

    [Fact]
    public void RelativeMovesOfOneNodeAddUpAndAnAxisLeavesTheOtherAlone()
    {
        _node.MoveBy(new Vector2(20, 0), 0.3f);
        Run(0.1);
        _node.MoveBy(new Vector2(-5, 7), 0.1f);
        _node.MoveBy(new Vector2(1, 1), 0.4f);
        Run(0.5);
        Assert.Equal(16, _node.Position.X, 3);
        Assert.Equal(8, _node.Position.Y, 3);

        _node.MoveXTo(50, 0.1f);
        _node.MoveYTo(60, 0.1f);
        _node.ScaleXTo(3, 0.1f);
        Run(0.1);
        Assert.Equal(new Vector2(50, 60), _node.Position);
        Assert.Equal(new Vector2(3, 1), _node.Scale);
    }

    sealed class Behaviour : Component;
}
