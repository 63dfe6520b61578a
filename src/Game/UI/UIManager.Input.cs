namespace Tarnmere.Game.UI;

public sealed partial class UIManager
{
    /// <summary>While one of these returns true, the back key does nothing. Owners add their condition once.</summary>
    public List<Func<bool>> HoldsBackKey { get; } = [];

    /// <summary>The back key went down and no window is open.</summary>
    public Signal BackWithoutWindow { get; } = new();

    /// <summary>The game's middle freeze leaves the clicks to a pop-up, which may be just what it is waiting for; so it leaves it the back key too.</summary>
    bool IsBackKeyFrozen => MFreezeTag switch
    {
        FreezeLayer.All => true,
        FreezeLayer.Middle => _byGuide is { HasEnded: false } || CurWnd is null or { Type: WindowType.HomeWnd },
        _ => false,
    };

    /// <summary>The back key went down.</summary>
    public void OnClickBack()
    {
        if (IsBackKeyFrozen || HoldsBackKey.Exists(static holds => holds())) return;
        // The key takes the place of the last click.
        Pointer.ForgetWaitingClick();
        if (CurWnd is { } wnd) CallHook(wnd, wnd.ClickBack);
        else BackWithoutWindow.Raise();
    }
}
