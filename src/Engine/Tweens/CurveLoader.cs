using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Tweens;

/// <summary>Reads the files of <see cref="Curve"/>.</summary>
public sealed class CurveLoader : PlainAssetLoader<Curve>
{
    public override string Kind => "curve";

    protected override Curve Parse(AssetSource source) => Curve.Parse(source.Text);
}
