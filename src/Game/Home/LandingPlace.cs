namespace Tarnmere.Game.Home;

/// <summary>
/// Finds a place for a new decoration: in rows with even gaps, large things far back, and the way to the landmark free.
/// </summary>
static class LandingPlace
{
    /// <summary>Where new decorations land.</summary>
    static readonly Vector2 From = new(-192, -384), To = new(192, 0);

    /// <summary>Heights of the rows. Far back, where things look smaller, they lie closer together.</summary>
    static readonly float[] Rows = [0, -60, -128, -204, -290, -384];

    /// <summary>The width in the table for which a row has places.</summary>
    const float UsualWidth = 118;

    /// <summary>Largest random offset from a place in a row, so that the rows do not look ruled.</summary>
    const float Jitter = 12;

    /// <summary>Preference for the places in rows; those between them are for full tanks and wide things.</summary>
    const float RowBonus = 0.6f;

    /// <summary>Up to this much is added at random, or the tanks of all players would look the same.</summary>
    const float RandomBonus = 0.2f;

    /// <summary>Places tried between the rows, across and into the depth.</summary>
    const int GridColumns = 15, GridRows = 13;

    /// <summary>Half the width of the way to the landmark, at the front edge of the ground and before the landmark itself.</summary>
    const float LaneFront = 30, LaneFar = 58;

    /// <summary>A thing behind another one is still recognised when this much of the front one's height lies between their feet.</summary>
    const float ClearHeight = 0.9f;

    /// <summary>More room than this, in widths, is no better.</summary>
    const float EnoughRoom = 1.5f;

    /// <summary>Widths of the things that belong to the front edge and to the far one.</summary>
    const float SmallWidth = 90, LargeWidth = 190;

    const float DepthWeight = 0.9f;

    /// <param name="size">Of the new decoration, as in the table.</param>
    /// <param name="others">All that stands there already: the middle of the foot, and the size on the map.</param>
    /// <param name="lane">x of the way to the landmark at the far edge and at the front one.</param>
    public static Vector2 Find(Vector2 size, IReadOnlyList<(Vector2 Foot, Vector2 Size)> others, Vector2 lane)
    {
        var (best, most) = (Vector2.Zero, float.NegativeInfinity);
        foreach (var (place, bonus) in Candidates(lane))
        {
            var worth = WorthOf(place, size, others, lane) + bonus;
            if (worth > most) (best, most) = (place, worth);
        }
        return best;
    }

    static IEnumerable<(Vector2 Place, float Bonus)> Candidates(Vector2 lane)
    {
        var offset = Jitter * (new Vector2(Chance.Value, Chance.Value) * 2 - Vector2.One);
        foreach (var height in Rows)
        {
            var width = UsualWidth * DecSprite.DepthScale(height);
            var (middle, half) = LaneAt(DepthOf(height), lane);
            foreach (var side in (int[])[-1, 1])
            {
                var (inner, outer) = (middle + side * (half + width * 0.5f + Jitter), To.X * side);
                var room = (outer - inner) * side;
                if (room < 0) continue;
                var gaps = MathF.Round(room / width);
                for (var i = 0; i <= gaps; i++)
                {
                    var place = new Vector2(float.Lerp(inner, outer, gaps == 0 ? 0.5f : i / gaps), height);
                    yield return (Vector2.Clamp(place + offset, From, To), RowBonus + Chance.Value * RandomBonus);
                }
            }
        }
        var step = (To - From) / new Vector2(GridColumns, GridRows);
        var start = From + step * new Vector2(Chance.Value, Chance.Value);
        for (var i = 0; i < GridColumns * GridRows; i++) yield return (start + step * new Vector2(i % GridColumns, i / GridColumns), 0);
    }

    /// <summary>0 at the front edge, 1 at the far one.</summary>
    static float DepthOf(float height) => (height - From.Y) / (To.Y - From.Y);

    static (float Middle, float Half) LaneAt(float depth, Vector2 lane) =>
        (float.Lerp(lane.Y, lane.X, depth), float.Lerp(LaneFront, LaneFar, depth));

    static float WorthOf(Vector2 place, Vector2 size, IReadOnlyList<(Vector2 Foot, Vector2 Size)> others, Vector2 lane)
    {
        var depth = DepthOf(place.Y);
        var (middle, half) = LaneAt(depth, lane);
        var shown = size * DecSprite.DepthScale(place.Y);
        var fromLane = Math.Abs(place.X - middle) / (shown.X * 0.5f + half);
        var room = fromLane >= 1 ? EnoughRoom : fromLane * 0.5f;
        foreach (var (foot, other) in others)
        {
            var front = place.Y < foot.Y ? shown.Y : other.Y;
            var apart = Vector2.Abs(place - foot) / new Vector2((shown.X + other.X) * 0.5f, front * ClearHeight);
            room = Math.Min(room, apart.Length());
        }
        var wanted = Math.Clamp((size.X - SmallWidth) / (LargeWidth - SmallWidth), 0, 1);
        // Rather in another row than before something else.
        return room - Math.Max(0, 1 - room) * 2 - Math.Abs(depth - wanted) * DepthWeight;
    }
}
