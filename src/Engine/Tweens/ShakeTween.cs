namespace Tarnmere.Engine.Tweens;

/// <summary>Shakes a node with decreasing amplitude and returns it to its position.</summary>
sealed class ShakeTween(Node node, float strength, float seconds, int swingsPerSecond, float spread)
    : ValueTween(node, node, Channel.Anchored, default, seconds, addsUp: true)
{
    Vector2[] _turns = [];

    private protected override void Prepare(Vector4 from)
    {
        var swings = Math.Max(2, (int)(swingsPerSecond * Duration));
        _turns = new Vector2[swings + 1];
        var angle = Chance.Range(0f, MathF.Tau);
        for (var i = 1; i < swings; i++)
        {
            var (sin, cos) = MathF.SinCos(angle);
            _turns[i] = new Vector2(cos, sin) * strength * (1 - (i - 1f) / swings);
            angle += MathF.PI + float.DegreesToRadians(Chance.Range(-spread, spread));
        }
    }

    private protected override Vector4 Offset(float progress, Vector4 way)
    {
        if (progress is <= 0 or >= 1) return default;
        var place = progress * (_turns.Length - 1);
        var i = (int)place;
        return new Vector4(Vector2.Lerp(_turns[i], _turns[i + 1], Easing.At(Ease.InOutSine, place - i)), 0, 0);
    }
}
