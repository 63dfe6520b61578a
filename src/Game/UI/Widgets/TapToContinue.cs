using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;

namespace Tarnmere.Game.UI.Widgets;

/// <summary>A pulsing "Tap to continue" that takes one tap anywhere on the screen. It is hidden and takes no clicks until it is armed.</summary>
public sealed class TapToContinue : Component, IClick
{
    Label mText = null!;
    TouchArea mArea = null!;
    Action? _tapped;
    Tween? _pulse;

    /// <summary>Shows the text. The next tap hides it and calls <paramref name="tapped"/>; further taps do nothing.</summary>
    public void WaitForTap(Action tapped)
    {
        Hide();
        _tapped = tapped;
        mText.Node.Active = mArea.TakesPointer = true;
        mText.Color = mText.Color with { A = 0 };
        mText.FadeTo(1, 0.2f);
        _pulse = mText.Node.ScaleTo(1.12f, 0.8f).Ease(Ease.InOutSine).Loop(Tween.Endless, LoopMode.Yoyo);
    }

    public void Hide()
    {
        _tapped = null;
        _pulse?.Kill();
        mText.Node.Scale = Vector2.One;
        mText.Node.Active = mArea.TakesPointer = false;
    }

    public void OnClick(PointerEvent e)
    {
        SoundManager.Inst.PlaySound(ConstData.kSoundNormalClick, 0);
        var tapped = _tapped;
        Hide();
        tapped?.Invoke();
    }

    protected override void OnCreate()
    {
        if (_tapped == null) Hide();
    }
}
