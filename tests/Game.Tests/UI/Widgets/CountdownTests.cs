using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Tests.UI.Widgets;

public sealed class CountdownTests : EngineFixture
{
    [Theory]
    [InlineData(CountdownFormat.Days, 29 * 3600 + 5, "1d 5h")]
    [InlineData(CountdownFormat.Days, 3725, "01:02:05")]
    [InlineData(CountdownFormat.Hours, 29 * 3600 + 5, "29:00:05")]
    [InlineData(CountdownFormat.Minutes, 3725, "62:05")]
    public void ItShowsTheTimeLeftWithoutGarbageAndEndsOnce(CountdownFormat format, int seconds, string text)
    {
        var label = new Node("time", Root).Add(new CountdownLabel { Format = format });
        var ends = 0;
        label.Run(Time.Now.AddSeconds(seconds + 0.9), () => ends++);
        Assert.Equal(text, label.Text);
        Run(0.2);
        Assert.Equal(0, Allocated(() => Frame(0.01)));

        Clock.Advance(seconds + 5);
        Run(0.1);
        Assert.Equal(1, ends);
        Assert.EndsWith("00:00", label.Text);
    }
}
