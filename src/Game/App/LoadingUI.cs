using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.App;

/// <summary>The water that rises over the screen while one scene takes the place of another.</summary>
public sealed class LoadingUI : AssetBehaviour
{
    RigView mSpineAnim = null!;
    Group mTextCG = null!;
    Sequence? mSeq;
    bool mShowOver;

    /// <summary>Covers the screen, then calls back with the scene that is wanted.</summary>
    public void ShowLoading(Action<SceneType> callback, SceneType type) => mSpineAnim.Play("star", ended: () =>
    {
        callback(type);
        mSeq?.Kill();
        mSeq = mTextCG.Node.Sequence().Append(mTextCG.FadeTo(1, 1)).Append(mTextCG.FadeTo(0, 1)).Loop();
        mShowOver = true;
    });

    /// <summary>Uncovers the screen once it has been covered, and is gone.</summary>
    public void HideLoading() => StartTask(HideLoadingAsync());

    IEnumerator<Wait> HideLoadingAsync()
    {
        yield return Wait.Until(() => mShowOver);
        mSeq?.Kill();
        mTextCG.Opacity = 0;
        mSpineAnim.Play("end", ended: Node.Destroy);
    }

    protected override void OnCreate()
    {
        if (UIManager.IsBuilt) UIManager.Inst.CoverScreen(true);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        ResourceManager.Inst.UnLoad(UIManager.kLoadingPath);
        if (UIManager.IsBuilt) UIManager.Inst.CoverScreen(false);
    }
}
