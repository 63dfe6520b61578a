using Tarnmere.Engine.Backends.Native;

namespace Tarnmere.Engine.Tests;

public sealed class OpeningSizeTests
{
    [Theory]
    [InlineData(1920, 1000, false, 1600, 1000)]
    [InlineData(3440, 1390, false, 2224, 1390)]
    [InlineData(1280, 970, false, 1280, 970)]
    [InlineData(1080, 1870, false, 1080, 1870)]
    [InlineData(800, 1870, false, 800, 1600)]
    [InlineData(1920, 1000, true, 600, 1000)]
    public void TheWindowIsAsHighAsTheScreenAndWideWhereThereIsRoom(int roomWidth, int roomHeight, bool drawsInSoftware, int width, int height) =>
        Assert.Equal((width, height), NativeWindow.OpeningSize(roomWidth, roomHeight, drawsInSoftware));
}
