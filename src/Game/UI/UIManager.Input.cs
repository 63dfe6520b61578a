namespace Tarnmere.Game.UI;

public sealed partial class UIManager
{
    FreezeLayer mFreezeTagByGuide, mFreezeTagByNormal, mFreezeTag;

    /// <summary>The number of full-screen covers that are up.</summary>
    int _covers;

    /// <summary>Takes the clicks while the screen is frozen.</summary>
    public Empty4Cast mAllMask = null!;

    /// <summary>While one of these returns true, the back key does nothing. Owners add their condition once.</summary>
    public List<Func<bool>> HoldsBackKey { get; } = [];

    /// <summary>The back key went down and no window is open.</summary>
    public Signal BackWithoutWindow { get; } = new();

    /// <summary>The level in force.</summary>
    public FreezeLayer MFreezeTag
    {
        get => mFreezeTag;
        set
        {
            mFreezeTag = value;
            RefreshFreezeRaycast();
        }
    }

    /// <summary>The game's middle freeze leaves the clicks to a pop-up, which may be just what it is waiting for; so it leaves it the back key too.</summary>
    bool IsBackKeyFrozen => mFreezeTag == FreezeLayer.All || mFreezeTagByGuide != FreezeLayer.None
        || mFreezeTag == FreezeLayer.Middle && CurWnd is null or { Type: WindowType.HomeWnd };

    /// <summary>Freezes clicks for the game. The caller must set None again, whatever happens in between.</summary>
    public void FreezeRaycast(FreezeLayer tag)
    {
        mFreezeTagByNormal = tag;
        ApplyFreeze();
    }

    /// <summary>The same for the guide, whose request is kept separately.</summary>
    public void FreezeRaycastByGuide(FreezeLayer tag)
    {
        mFreezeTagByGuide = tag;
        ApplyFreeze();
    }

    /// <summary>
    /// A full-screen cover comes or goes. Whatever is frozen and unfrozen meanwhile, nothing beneath it takes a click.
    /// </summary>
    internal void CoverScreen(bool isCovered)
    {
        _covers += isCovered ? 1 : -1;
        ApplyFreeze();
    }

    public void RefreshFreezeRaycast()
    {
        mAllMask.Enabled = mFreezeTag != FreezeLayer.None;
        if (!mAllMask.Enabled) return;
        mAllMask.Node.SetParent(mFreezeTag == FreezeLayer.Middle ? MiddleLayer : TipLayer, keepPlace: false);
        if (mFreezeTag == FreezeLayer.Middle) mAllMask.Node.SiblingIndex = 1;
    }

    /// <summary>The back key went down.</summary>
    public void OnClickBack()
    {
        if (IsLoadingWnd || IsBackKeyFrozen || HoldsBackKey.Exists(static holds => holds())) return;
        if (CurWnd is { } wnd) CallHook(wnd, wnd.ClickBack);
        else BackWithoutWindow.Raise();
    }

    void ApplyFreeze() => MFreezeTag = _covers > 0 ? FreezeLayer.All : (FreezeLayer)Math.Max((int)mFreezeTagByGuide, (int)mFreezeTagByNormal);
}
