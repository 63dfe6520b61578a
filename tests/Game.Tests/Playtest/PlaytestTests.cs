using Tarnmere.Engine.Storage;
using Tarnmere.Playtest;

namespace Tarnmere.Game.Tests.Playtest;

public sealed class PlaytestTests
{
    [Theory]
    [InlineData("--player steady --level 7")]
    [InlineData("--player monkey --level 5")]
    public void AShortRunPasses(string arguments)
    {
        var output = new StringWriter();
        var options = Options.Parse(arguments.Split(' '));
        var report = new Playthrough(options, new MemoryDisk(), output).Play();
        Assert.False(report.HasFailed, output.ToString());
        Assert.Equal((options.Level, 1), (report.Level, report.Day));
    }
}
