using Tarnmere.Engine.Backends.Native;

namespace Tarnmere.Engine.Tests;

public sealed class OpeningSizeTests
{
    [Theory]
    [InlineData(1920, 1000, 1080, 500, 1000)]
    [InlineData(1366, 680, 768, 408, 680)]
    [InlineData(800, 1870, 1920, 800, 1600)]
    public void TheWindowIsAsLargeAsFitsAndWiderOnALowScreen(int roomWidth, int roomHeight, int screenLines, int width, int height) =>
        Assert.Equal((width, height), NativeWindow.OpeningSize(roomWidth, roomHeight, screenLines));
}
