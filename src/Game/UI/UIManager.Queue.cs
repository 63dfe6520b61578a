namespace Tarnmere.Game.UI;

// What the game raises by itself (a new level, a new fish, an offer) comes one after the other, and not into the flight of
// a reward.
public sealed partial class UIManager
{
    readonly Queue<WindowInfo> mWaitingWnd = new();
    bool windowProcessing, animProcessing, isProcessing, isInAnim;

    public bool HasWaiting => mWaitingWnd.Count > 0;

    /// <summary>Whether pop-ups wait at present.</summary>
    public bool IsProcessing => isProcessing;

    /// <summary>A window is open that holds the others back, or one of them is being opened.</summary>
    public bool WindowProcessing
    {
        get => windowProcessing;
        set
        {
            if (windowProcessing == value) return;
            windowProcessing = value;
            RefreshProcessing();
        }
    }

    /// <summary>A customer's items are being collected. Set and cleared by the collecting code.</summary>
    public bool AnimProcessing
    {
        get => animProcessing;
        set
        {
            if (animProcessing == value) return;
            animProcessing = value;
            RefreshProcessing();
        }
    }

    /// <summary>Something flies that must not be disturbed: no clicks, and no pop-ups.</summary>
    public bool IsInAnim
    {
        get => isInAnim;
        set
        {
            if (isInAnim == value) return;
            isInAnim = value;
            FreezeRaycast(value ? FreezeLayer.All : FreezeLayer.None);
            if (!value) CheckInQueue();
        }
    }

    /// <summary>Whether a window waits for its turn.</summary>
    public bool NeedQueue(WindowType type) => WindowTypes.Queued.Contains(type);

    /// <summary>Lets a window open on the middle layer when those before it are done.</summary>
    public void AddToWaitingQueue(WindowType type, object? obj) => mWaitingWnd.Enqueue(new WindowInfo(type, obj));

    /// <summary>Checks again whether a window holds the queue back: after every opening and every closing.</summary>
    public void RefreshWindowProcessing()
    {
        WindowProcessing = wndDic.Values.Any(w => w.Exists && (w.NeedQueue || w.IsOpening && NeedQueue(w.Type))) || IsLoadingQueued;
        // Nothing polls the queue, so a request that waited for several conditions is opened here.
        if (!isProcessing && HasWaiting) CheckInQueue();
    }

    public void RefreshProcessing()
    {
        var now = animProcessing || windowProcessing;
        if (isProcessing == now) return;
        isProcessing = now;
        if (!now) CheckInQueue();
    }

    /// <summary>Opens the next window if nothing stands in its way.</summary>
    public void CheckInQueue()
    {
        if (isInAnim || CurWnd is { NeedQueue: true } || IsLoadingQueued) return;
        if (!mWaitingWnd.TryPeek(out var next)) isProcessing = false;
        // It stays at the head until it is shown. One that is just closing is opened after that.
        else if (GetWindow(next.winType) is not { IsClosing: true }) OpenNow(next.winType, MiddleLayer, next.winParam, isFirstInQueue: true);
    }

    bool IsLoadingQueued => mWndHandler.Any(h => h.Value.IsLoading && NeedQueue(h.Key));
}
