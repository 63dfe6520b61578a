using Tarnmere.Game.Progress.TopBar;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Home;

// The panels come and go.
public sealed partial class HomeWnd
{
    /// <summary>Seconds in which a panel slides.</summary>
    const float offsetDuring = 0.5f;

    /// <summary>Where panels and top bar are out of view. The bar comes back by a way of its own.</summary>
    static readonly Vector2 offsetRight = new(380, 0), offsetUp = new(0, TopUI.WayUp);

    Sequence? _coming;

    /// <summary>Lets panels and top bar come in from outside; home can be used from then on.</summary>
    /// <param name="fromlogo">The logo has just gone: they come after <paramref name="delay"/>.</param>
    /// <returns>Seconds until they are there.</returns>
    public float FromLogo(bool fromlogo, float delay)
    {
        if (!fromlogo) delay = ReturnDelay;
        Place(mLeftAnchor.Node, -offsetRight);
        Place(mRightAnchor.Node, offsetRight);
        Place(mBotAnchor.Node, -offsetUp);
        var topBar = UIManager.Inst.mTopUI;
        if (topBar != null) Place(topBar.Node, offsetUp);

        _coming?.Kill();
        _coming = Node.Sequence().Interval(delay).Call(() =>
        {
            Show(mLeftAnchor);
            Show(mRightAnchor);
            Show(mBotAnchor);
            topBar?.MoveDown();
        }).Interval(offsetDuring).Call(static () => LockUI(false));
        return delay + offsetDuring;
    }

    /// <summary>Clears the view of the aquarium.</summary>
    /// <returns>Seconds that it takes.</returns>
    public float HideUI()
    {
        Hide(mLeftAnchor, -offsetRight);
        Hide(mRightAnchor, offsetRight);
        Hide(mBotAnchor, -offsetUp);
        UIManager.Inst.mTopUI?.MoveUp();
        return offsetDuring;
    }

    static void Place(Node panel, Vector2 place)
    {
        panel.KillTweens();
        panel.AnchoredPosition = place;
    }

    static void Show(Group panel)
    {
        panel.Opacity = 0;
        panel.FadeTo(1, offsetDuring);
        panel.Node.MoveAnchoredTo(Vector2.Zero, offsetDuring).Ease(Ease.OutBack);
    }

    static void Hide(Group panel, Vector2 place)
    {
        panel.Node.KillTweens();
        panel.Node.MoveAnchoredTo(place, offsetDuring).Ease(Ease.InBack);
    }
}
