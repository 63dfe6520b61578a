using Tarnmere.Engine.Backends.Native;

namespace Tarnmere.Engine.Tests;

public sealed class OpeningSizeTests
{
    [Theory]
    [InlineData(1920, 1000, 1600, 1000)]
    [InlineData(3440, 1390, 2224, 1390)]
    [InlineData(1280, 970, 1280, 970)]
    [InlineData(1080, 1870, 1080, 1870)]
    [InlineData(800, 1870, 800, 1600)]
    public void TheWindowIsAsHighAsTheScreenAndWideWhereThereIsRoom(int roomWidth, int roomHeight, int width, int height) =>
        Assert.Equal((width, height), NativeWindow.OpeningSize(roomWidth, roomHeight));
}
