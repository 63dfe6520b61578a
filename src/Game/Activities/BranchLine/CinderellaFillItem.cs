namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The marker of one level on a <see cref="CinderellaSlider"/>.</summary>
public sealed class CinderellaFillItem : Component
{
    const float HighestScale = 1.13f;

    Node mLightTf = null!, mGlow = null!;

    public int mMergeLevel;

    public void SetLight(bool isLit) => mLightTf.Active = isLit;

    /// <summary>Lit up to the highest level reached, which also glows.</summary>
    public void Show(int highestLevel)
    {
        SetLight(mMergeLevel <= highestLevel);
        mGlow.Active = mMergeLevel == highestLevel;
        mLightTf.Scale = new Vector2(mGlow.Active ? HighestScale : 1);
    }
}
