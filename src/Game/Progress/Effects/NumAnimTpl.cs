using Tarnmere.Engine.Text;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Progress.Flights;

namespace Tarnmere.Game.Progress.Effects;

/// <summary>"+25", which rises and fades.</summary>
[Pooled("RewardItems/Prefabs/NumAnimTpl")]
public sealed class NumAnimTpl : AnimTpl<NumAnimTpl>
{
    const float RiseSeconds = 0.4f, FadeSeconds = 0.2f;

    static readonly Vector2 OriginalPos = new(0, -80), offsetMove = new(0, 160);

    public Group mCG = null!;
    public Label mNumTxt = null!;

    public override void AddListener()
    {
        base.AddListener();
        mCG.Opacity = 0;
        (Node.Position, Node.Scale) = (OriginalPos, Vector2.Zero);
    }

    public void SetNum(int num) => mNumTxt.SetNumber(num, "+");

    public void DoAnim() => Rise(1).Append(mCG.FadeTo(0, FadeSeconds)).Interval(0.1f).Call(() => Recycle());

    /// <param name="scaleParam">The size to which it grows.</param>
    /// <param name="time">Seconds that it stands still.</param>
    public void DoAnim(float scaleParam, float time) =>
        Rise(scaleParam).Interval(time).Append(mCG.FadeTo(0, FadeSeconds)).Call(() => Recycle());

    Sequence Rise(float scale) => Node.Sequence()
        .Append(Node.MoveBy(offsetMove, RiseSeconds))
        .Join(Node.ScaleTo(scale, RiseSeconds))
        .Join(mCG.FadeTo(1, RiseSeconds));
}
