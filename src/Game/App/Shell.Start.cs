using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Core.Tables;
using Tarnmere.Game.Data;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Confirm;

namespace Tarnmere.Game.App;

// The start. The logo lets the player in once the content has been checked, and fills its bar while everything is read here.
public sealed partial class Shell
{
    static readonly AttrType[] Counters = [AttrType.energy, AttrType.exp, AttrType.gold, AttrType.gem, AttrType.lv];

    /// <summary>From home on: what still runs then must not hold up the first impression.</summary>
    const float QuietSeconds = 2;

    bool startInit;
    Node? _water;

    /// <summary>Home has been loaded; the logo may go.</summary>
    public bool LoadHomeOver { get; private set; }

    /// <summary>Shows the logo and begins to read the game behind it.</summary>
    internal void Begin()
    {
        _water = new Node("water", Host.Root).FillParent();
        _water.Add(new Waves());
        UIManager.Build();
        UIManager.Inst.BackWithoutWindow.Listen(Leave);
        Host.Scenes.Loaded.Listen(OnSceneLoaded);
        UIManager.Inst.TryOpenWnd(WindowType.LogoWnd, UIManager.Inst.TipLayer, WindowTypes.AddressOf(WindowType.LogoWnd));
        StartTask(InitAsync());
    }

    /// <summary>Checks the content, and lets the player in when that is done.</summary>
    public void CheckCDN() => ResourceManager.Inst.CheckDownloadCDNFiles(EnterGame);

    /// <summary>The logo's bar has begun to move: the game may be read.</summary>
    public void StartInit() => startInit = true;

    void EnterGame()
    {
        Host.Preferences.Set(ConstData.kLastStartVersion, GetCDNVersion());
        MessageCenter.Inst.PublishMessage(MessageType.LogoEnterGame);
    }

    IEnumerator<Wait> InitAsync()
    {
        yield return Wait.Until(() => startInit);
        yield return Wait.For(TableManager.Inst.LoadCfg());
        var player = PlayerDataManager.Inst;
        player.LoadData();
        SaveNotices.Begin();
        yield return Wait.NextFrame;
        player.CheckUpdateData();
        ChangeLanguage();
        yield return Wait.NextFrame;
        UIManager.Inst.InitUI();
        yield return Wait.NextFrame;
        ShowCounters();
        yield return Wait.NextFrame;
        ChangeScene(SceneType.Home);
        yield return Wait.Seconds(QuietSeconds);
        AnalyticsManager.Inst.Init();
    }

    static void ShowCounters()
    {
        foreach (var counter in Counters)
        {
            var data = MessageDataPool<AttrChangedMessageData>.Inst.Get();
            data.SetData(counter, directRefresh: true, deltaNum: 0);
            MessageCenter.Inst.PublishMessage(MessageType.PlayerAttrChanged, data);
        }
    }

    /// <summary>The back key where there is nothing to close: at home it leads out of the game.</summary>
    void Leave()
    {
        if (CurScene == SceneType.Merge) GoToHome(direct: false);
        else if (CurScene == SceneType.Home)
            UIManager.Inst.TryOpenWnd(WindowType.ConfirmWnd, UIManager.Inst.MiddleLayer, new ConfirmData { onClickCertain = Host.Quit });
    }

    protected override void OnUpdate()
    {
        if (Keys.BackWentDown && UIManager.IsBuilt) UIManager.Inst.OnClickBack();
    }
}
