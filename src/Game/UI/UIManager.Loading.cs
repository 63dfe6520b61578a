using Tarnmere.Engine.Layouts;
using Tarnmere.Game.App;
using Tarnmere.Game.Core.Assets;

namespace Tarnmere.Game.UI;

public sealed partial class UIManager
{
    LoadingUI? mLoadingUI;

    /// <summary>From the request for another scene until that one is ready to be seen.</summary>
    public bool IsLoadingShown => mLoadingUI is { Exists: true };

    /// <summary>Covers the screen, without a click getting through, and then calls back with the scene that is wanted.</summary>
    public void ShowLoading(Action<SceneType> v, SceneType type)
    {
        if (mLoadingUI is not { Exists: true })
        {
            if (!ResourceManager.Inst.Load<Template>(LoadingUI.Layout, out var layout)) return;
            mLoadingUI = layout.Create<LoadingUI>(TipLayer);
        }
        mLoadingUI.ShowLoading(v, type);
    }

    /// <summary>The new scene is ready to be seen.</summary>
    public void HideLoading()
    {
        if (mLoadingUI is { Exists: true }) mLoadingUI.HideLoading();
        mLoadingUI = null;
    }
}
