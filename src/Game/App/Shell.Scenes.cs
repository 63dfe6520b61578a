using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.App;

// From one scene to the next: save, cover the screen, put the new scene in the place of the old one, uncover it.
public sealed partial class Shell
{
    const string HomeScene = "ZRHomeScene", MergeScene = "MergeScene", SceneFolder = "Assets/Scenes/";

    /// <summary>How long the new home stands alone before its buttons come in.</summary>
    const float HomeWindowDelay = 0.2f;

    bool openGameFirstEnter = true;

    public SceneType CurScene { get; set; }

    /// <summary>Goes to the board. While rewards still fly to their counters nothing happens.</summary>
    public void GoToMerge()
    {
        if (CurScene == SceneType.Merge || UIManager.Inst.InTplAnimRunning) return;
        PlayerDataManager.Inst.SaveAll();
        ChangeScene(SceneType.Merge);
    }

    /// <summary>Goes home; from home it comes anew.</summary>
    /// <param name="direct">Also while rewards fly.</param>
    public void GoToHome(bool direct)
    {
        if (!direct && UIManager.Inst.InTplAnimRunning) return;
        PlayerDataManager.Inst.SaveAll();
        ChangeScene(SceneType.Home);
    }

    /// <summary>Leaves the running scene and loads another. The screen is covered by then, except at the start.</summary>
    public void ChangeScene(SceneType scene)
    {
        if (CurScene == SceneType.Home) UIManager.Inst.CloseWnd(WindowType.HomeWnd);
        if (scene == SceneType.Home) Host.Scenes.Load(SceneFolder + HomeScene);
        else if (scene == SceneType.Merge) Host.Scenes.Load(SceneFolder + MergeScene);
    }

    void OnSceneLoaded(string name)
    {
        _water?.Destroy();
        if (name == HomeScene) OnHomeLoaded();
        else if (name == MergeScene) CurScene = SceneType.Merge;
        MessageCenter.Inst.PublishMessage(MessageType.SceneChanged);
        UIManager.Inst.FreezeRaycast(FreezeLayer.None);
    }

    void OnHomeLoaded()
    {
        CurScene = SceneType.Home;
        PlayerDataManager.Inst.TryOpenAllGiftPack();
        LoadHomeOver = true;
        // At the start the logo opens the window when it goes.
        if (!openGameFirstEnter) Node.After(HomeWindowDelay, static () => OpenHomeWnd(isFromLogo: false));
        openGameFirstEnter = false;
        if (Host.Preferences.GetInt(ConstData.kFirstEnterGame) != 0) SoundManager.Inst.PlayMusic(ConstData.kBGMusicInHome);
    }

    /// <param name="isFromLogo">Home comes into view for the first time since the start.</param>
    internal static void OpenHomeWnd(bool isFromLogo) => UIManager.Inst.TryOpenWnd(WindowType.HomeWnd, UIManager.Inst.MiddleLayer, isFromLogo);
}
