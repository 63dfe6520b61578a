using Tarnmere.Engine.Interface;

namespace Tarnmere.Engine.Tweens;

/// <summary>Tweens of colours, opacity and filled bars.</summary>
public static class GraphicTweens
{
    public static ValueTween ColorTo(this Graphic graphic, Color color, float seconds) =>
        new(graphic.Node, graphic, Channel.Color, color.ToVector(), seconds);

    /// <summary>Changes the opacity of its colour and leaves red, green and blue alone.</summary>
    public static ValueTween FadeTo(this Graphic graphic, float opacity, float seconds) =>
        new(graphic.Node, graphic, Channel.Alpha, new Vector4(opacity), seconds);

    public static ValueTween FadeTo(this Group group, float opacity, float seconds) =>
        new(group.Node, group, Channel.Opacity, new Vector4(opacity), seconds);

    /// <summary>Tweens the fill amount, from 0 to 1.</summary>
    public static ValueTween FillTo(this Image image, float fill, float seconds) =>
        new(image.Node, image, Channel.Fill, new Vector4(fill), seconds);

    /// <summary>Kills the tweens of this component without completing them.</summary>
    public static void KillTweens(this Component component) => Host.Current.Tweens.Kill(component);

    internal static Color ToColor(this Vector4 v) => new(v.X, v.Y, v.Z, v.W);
}
