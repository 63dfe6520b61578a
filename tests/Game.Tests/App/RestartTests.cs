using Tarnmere.Engine.Assets.Renewal;
using Tarnmere.Game.App;
using Tarnmere.Game.Data;
using Tarnmere.Game.Tests.UI;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Tests.App;

public sealed class RestartTests : WindowFixture, IMessage
{
    readonly string _host = Directory.CreateTempSubdirectory("host").FullName;
    int _refusals;

    [Fact]
    public void TheGameStartsAgainOnlyWhenTheHostOfTheContentCanBeReached()
    {
        new Node("shell", Root).Add<Shell>();
        MessageCenter.Inst.AddListener(MessageType.BlackBgPrintInfo, this);
        PublishedContent.Write(_host);
        Host.Assets.Open(new RenewableContent(_host, _host, host: _host));
        Open(WindowType.CDNWnd);
        Run(0.6);
        Assert.False(PlayerDataManager.Inst.needPopCDN);

        Directory.Move(_host, _host + "-away");
        PressRestart();
        PressRestart();
        Run(1.5);
        Assert.Equal((2, false), (_refusals, Host.IsQuitting));
        Assert.Null(SavedProgress());

        Directory.Move(_host + "-away", _host);
        PressRestart();
        Assert.NotNull(SavedProgress());
        Assert.False(Host.IsQuitting);
        Run(1.1);
        Assert.True(Host.IsQuitting && Host.StartsAgain);
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(_host, recursive: true);
    }

    void IMessage.OnReceive(MessageType type, MessageData? data) => _refusals++;

    void PressRestart() => Click(UI.CurWnd!.Node.Find("mWindowContent/mRestartBtn")!);

    byte[]? SavedProgress() => Host.Saves.Read($"{PlayerSaveDataEnum.PlayerBaseData}.save", static f => f.ToArray());
}
