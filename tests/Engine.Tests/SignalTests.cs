namespace Tarnmere.Engine.Tests;

public class SignalTests : EngineFixture
{
    [Fact]
    [ExpectsError("FormatException")]
    public void ListenersMayComeLeaveAndFailWhileItIsRaised()
    {
        var signal = new Signal<string>();
        var heard = new List<string>();
        IDisposable? first = null, third = null;
        first = signal.Listen(news =>
        {
            heard.Add("first " + news);
            first!.Dispose();
            third!.Dispose();
            signal.Listen(n => heard.Add("new " + n));
            if (news == "a") signal.Raise("b");
        });
        signal.Listen(_ => throw new FormatException("oh"));
        third = signal.Listen(n => heard.Add("third " + n));
        signal.Listen(n => heard.Add("last " + n));

        signal.Raise("a");
        Assert.Equal(["first a", "last b", "new b", "last a"], heard);
        Assert.Equal(2, Logged.Count);

        heard.Clear();
        first.Dispose();
        signal.Raise("c");
        Assert.Equal(["last c", "new c"], heard);
    }
}
