namespace Tarnmere.Game.App;

/// <summary>Covers the screen while one scene takes the place of another.</summary>
public sealed class LoadingUI() : WaterCover(Layout)
{
    internal const string Layout = "Assets/AddressableAsset/LoadingUI/Prefab/LoadingUI.prefab";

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
}
