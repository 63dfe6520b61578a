using Tarnmere.Game.UI.Buttons;

namespace Tarnmere.Game.UI;

/// <summary>On the dark around an open window: a click there clicks the button that closes the window, while it shows one.</summary>
/// <remarks>
/// The window may have opened by itself, over a board on which the player was tapping. So a click counts only if he has seen the window before, and has not
/// been tapping since.
/// </remarks>
sealed class ClickBeside : Component, IClick
{
    /// <summary>Seconds from the end of the opening motion to the first tap that can mean the window.</summary>
    const double ReactionTime = 0.2;

    /// <summary>Canvas units around the window's parts that are not beside it: between two tabs, or close to a button that was missed.</summary>
    const float Margin = 12;

    BaseWindow _window = null!;
    double _seenAt;

    public void OnClick(PointerEvent e)
    {
        var tapsSince = Time.RealSinceStart - Pointer.SecondsOfTapping;
        if (tapsSince < _seenAt + ReactionTime || e.Way.Length() >= Pointer.DragDistance) return;
        var place = e.In(_window.Node);
        if (IsPartAt(place, _window.Node, isBesideColumn: !_window.Node.Rect.Contains(place))) return;
        _window.Node.GetBelow<ClosesWindow>()?.Node.Get<Button>()!.OnClick(e);
    }

    protected override void OnCreate() => (_window, _seenAt) = (Node.GetAbove<BaseWindow>()!, Time.RealSinceStart);

    protected override void OnAnimate()
    {
        if (UIManager.Inst.CurWnd != _window || _window.IsOpening) _seenAt = Time.RealSinceStart;
    }

    /// <summary>Whether a picture or text of the window can be seen at a place. Beside the column that takes a <see cref="LeavesColumn"/>.</summary>
    bool IsPartAt(Vector2 place, Node node, bool isBesideColumn)
    {
        isBesideColumn &= node.Get<LeavesColumn>() == null;
        var isNear = node.BoundsIn(_window.Node).Grow(Margin).Contains(place);
        if (isNear && !isBesideColumn && node != Node && node.Get<Graphic>() is not (null or TouchArea)) return true;
        if (!isNear && node.Get<ClipArea>() != null) return false;
        foreach (var child in node.Children)
            if (child.Active && IsPartAt(place, child, isBesideColumn)) return true;
        return false;
    }
}
