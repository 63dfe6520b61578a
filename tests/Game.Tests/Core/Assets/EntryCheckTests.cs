using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Assets.Renewal;
using Tarnmere.Engine.Backends.Headless;
using Tarnmere.Engine.Storage;
using Tarnmere.Engine.Tests.Assets;
using Tarnmere.Game.App;
using Tarnmere.Game.Core.Assets;

namespace Tarnmere.Game.Tests.Core.Assets;

/// <summary>Whole starts of the game against a content host on this machine.</summary>
public sealed class EntryCheckTests : IDisposable
{
    const string Fair = "Assets/Game/FairCDN/text.txt", Boats = "Assets/Game/BoatsCDN/text.txt";
    const int BoatBytes = 900_000, AllBytes = BoatBytes + 8;
    const string DeadHost = "http://127.0.0.1:9/game";

    readonly string _folder = Directory.CreateTempSubdirectory("entry").FullName;
    readonly LoopbackServer _server;

    /// <summary>The player's folder; it outlives each start.</summary>
    readonly MemoryDisk _disk = new();

    public EntryCheckTests()
    {
        PublishedContent.Write(Installed, (Fair, "old fair"));
        PublishedContent.Write(Served, (Fair, "new fair"), (Boats, new string('b', BoatBytes)));
        _server = new LoopbackServer(Served);
        Set("EventLog", 1);
        Set("IABTCF_PurposeConsents", "1");
    }

    string Installed => Path.Combine(_folder, "installed");
    string Served => Path.Combine(_folder, "served");
    string Downloads => Path.Combine(_folder, "downloads");

    public void Dispose()
    {
        _server.Dispose();
        Directory.Delete(_folder, recursive: true);
        ProcessState.Reset();
    }

    [Fact]
    public void Without_a_host_everything_is_there_and_the_player_enters_at_once()
    {
        PlayerHasLevel(30);
        using var start = NewStart("");
        Assert.True(ResourceManager.Inst is { NeedCDN: true, UseCDN: true });
        start.Begin();
        Assert.True(start.HasEntered);
        Assert.Empty(start.Told);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(15, false)]
    [InlineData(15, true)]
    [InlineData(16, false)]
    public void Beginners_enter_at_once_with_what_came_with_the_game(int level, bool isMarked)
    {
        if (level > 0) PlayerHasLevel(level);
        if (isMarked) Set("NeedCDNResource", 1);
        using var start = NewStart(_server.Address);
        start.Begin();
        Assert.Equal(level <= 15 && !isMarked, start.HasEntered);
        Assert.False(ResourceManager.Inst.UseCDN);
    }

    [Fact]
    public void The_others_wait_for_newer_content_and_find_it_complete_at_the_next_start()
    {
        PlayerHasLevel(16);
        using (var first = NewStart(_server.Address))
        {
            first.Begin();
            first.RunUntilEntered();
            Assert.Equal([(0, ContentState.Checking), (0, ContentState.Preparing)], first.Told.Take(2));
            Assert.Equal((AllBytes, AllBytes), first.Told[^1]);
            Assert.True(ResourceManager.Inst.UseCDN);
            Assert.Equal("new fair", first.Host.Assets.Load<string>(Fair));
        }
        using var second = NewStart(_server.Address);
        second.Begin();
        second.RunUntilEntered();
        Assert.Equal([(0, ContentState.Checking)], second.Told);
        Assert.Equal("new fair", second.Host.Assets.Load<string>(Fair));
    }

    [Fact]
    public void A_download_that_breaks_off_goes_on_also_after_a_restart()
    {
        PlayerHasLevel(16);
        _server.BreaksAfter = BoatBytes / 3;
        using (var first = NewStart(_server.Address))
        {
            first.Begin();
            first.RunUntil(() => first.Told.Count(t => t.Second == ContentState.NoConnection) > 0 || _server.CountOf("catalog.hash") == 0 || _server.Requests.Count(r => r.From > 0) >= 1);
            Assert.False(first.HasEntered || ResourceManager.Inst.UseCDN);
        }
        _server.BreaksAfter = null;
        using var second = NewStart(_server.Address);
        second.Begin();
        second.RunUntilEntered();
        Assert.InRange(second.Told[^1].First, 1, BoatBytes * 2 / 3 + 8);
        Assert.Equal(BoatBytes, second.Host.Assets.Load<string>(Boats)!.Length);
    }
}
