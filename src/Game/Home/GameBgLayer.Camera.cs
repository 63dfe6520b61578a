namespace Tarnmere.Game.Home;

// The zoom to the map's focus and the return from it.
public sealed partial class GameBgLayer
{
    const float cameraMoveTime = 2, cameraReturnTime = 1.5f;

    /// <summary>Where the middle of a map rests above the foot of the screen.</summary>
    static readonly Vector2 MapRest = new(0, 640);

    Sequence? retrunBGMoveAndScaleSeq;

    /// <summary>Speed of the map's change to a fuller look.</summary>
    public float m_LevelUpTimeScale = 1;

    /// <summary>Zooms to the map's focus.</summary>
    /// <param name="time">Seconds; 0 for the usual two.</param>
    /// <param name="moveFishDec">Whether fish and decorations come along.</param>
    /// <returns>Seconds that it takes; 0 without a map.</returns>
    public float ShowBGMoveAndScaleTween(float time, Ease ease, bool moveFishDec)
    {
        if (m_pAquariumMap is not { } map) return 0;
        if (time <= 0) time = cameraMoveTime;
        retrunBGMoveAndScaleSeq?.Kill();
        ZoomTo(map.Node, map.focusPos, map.focusScale, time, ease);
        if (moveFishDec) ZoomTo(m_pFishDecLayer.Node, map.focusPos, map.focusScale, time, ease);
        return time;
    }

    /// <summary>Returns from the zoom.</summary>
    /// <param name="time">Seconds; 0 for the usual one and a half.</param>
    /// <returns>Seconds to wait: half of them when fish and decorations had stayed.</returns>
    public float RetrunBGMoveAndScaleTween(float time, Ease ease, bool moveFishDec)
    {
        if (m_pAquariumMap is not { } map) return 0;
        if (time <= 0) time = cameraReturnTime;
        retrunBGMoveAndScaleSeq?.Kill();
        retrunBGMoveAndScaleSeq = Node.Sequence().Append(map.Node.MoveAnchoredTo(MapRest, time).Ease(ease)).Join(map.Node.ScaleTo(1, time).Ease(ease));
        if (!moveFishDec) return time * 0.5f;
        var view = m_pFishDecLayer.Node;
        retrunBGMoveAndScaleSeq.Join(view.MoveAnchoredTo(Vector2.Zero, time).Ease(ease)).Join(view.ScaleTo(1, time).Ease(ease));
        return time;
    }

    /// <summary>Resets the map's position and scale without animation.</summary>
    public void ResetMapScaleAndPos()
    {
        if (m_pAquariumMap is not { } map) return;
        retrunBGMoveAndScaleSeq?.Kill();
        map.Node.KillTweens();
        (map.Node.AnchoredPosition, map.Node.Scale) = (MapRest, Vector2.One);
    }

    /// <summary>0: the map lies behind the fish. 100: before them.</summary>
    public void ChangeBGLayer(int index)
    {
        m_pCanvas.Order = index;
        m_pAquariumMap?.StandBefore(index);
    }

    /// <summary>Plays the map's change to a decoration level.</summary>
    /// <returns>Seconds that it takes; 0 without a map.</returns>
    public float GameBgLevelUp(int level) => m_pAquariumMap?.SetLevelUpAnimation(level, m_LevelUpTimeScale) ?? 0;

    /// <summary>
    /// Brings a point, as high above the foot of the map as <paramref name="focus"/> says, to the middle of the screen. In a high window the
    /// map stays on the ground, or nothing would be seen below it.
    /// </summary>
    void ZoomTo(Node node, Vector2 focus, Vector2 scale, float time, Ease ease)
    {
        var foot = Math.Min(Host.Canvas.Size.Y * 0.5f - focus.Y * scale.Y, 0);
        node.MoveAnchoredTo(new Vector2(focus.X, foot + node.Pivot.Y * node.Height * scale.Y), time).Ease(ease);
        node.ScaleTo(scale, time).Ease(ease);
    }
}
