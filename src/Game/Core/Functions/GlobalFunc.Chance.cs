namespace Tarnmere.Game.Core;

/// <summary>Small rules that several parts of the game share, one subject to a file.</summary>
public static partial class GlobalFunc
{
    /// <summary>Draws one of the (value, weight) pairs. Without any weight the first one counts; an empty list gives 0.</summary>
    public static int RandomWithWeight(IReadOnlyList<SerializeVector2> pairs)
    {
        if (pairs.Count == 0) return 0;
        var total = 0;
        for (var i = 0; i < pairs.Count; i++) total += pairs[i].y;
        var draw = Chance.Range(0, total);
        for (var i = 0; i < pairs.Count; i++)
        {
            draw -= pairs[i].y;
            if (draw < 0) return pairs[i].x;
        }
        return pairs[0].x;
    }

    /// <summary>True with this probability, from 0 for never to 1 for always.</summary>
    public static bool GetRangeRes(float rate) => rate > 0 && Chance.Value <= rate;
}
