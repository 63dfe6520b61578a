using Tarnmere.Game.Core;
using Tarnmere.Game.Data;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.App.Restart;

/// <summary>Asks the player to restart, since downloadable content is only fetched at the start.</summary>
public sealed class CDNWnd : BaseWindow
{
    Button mRestartBtn = null!, mCloseBtn = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        PlayerDataManager.Inst.needPopCDN = false;
        Own(mCloseBtn.Clicked.Listen(ClickClose));
        Own(mRestartBtn.Clicked.Listen(Restart));
    }

    protected override void OnCloseWnd() => UIManager.Inst.CloseWnd(Type);

    void Restart()
    {
        if (Host.Assets.Renewable is { IsReachable: false })
        {
            GlobalFunc.PrintToBlackBoard("Tips_NoNetwork");
            return;
        }
        PlayerDataManager.Inst.SaveAll();
        Shell.inst.RestartAndroid();
    }
}
