namespace Tarnmere.Game.Data.Aquariums;

/// <summary>A decoration in an aquarium.</summary>
[Serializable]
public sealed class DecData
{
    /// <summary>Scale grades go from minus this to this; 0 is the natural size.</summary>
    public const int LargestScale = 3;

    public int m_nId;
    public int m_nIndex;
    public double m_dX, m_dY;

    /// <summary>The scale grade.</summary>
    public int m_nScale;

    /// <summary>-1: mirrored.</summary>
    public int m_nVersa = 1;

    public int GetDecId() => m_nId;

    public int GetDecIndex() => m_nIndex;

    public float GetDecX() => (float)m_dX;

    public float GetDecY() => (float)m_dY;

    public void SetDecXY(float x, float y) => (m_dX, m_dY) = (x, y);

    public int GetDecScale() => m_nScale;

    public void SetDecScale(int grade) => m_nScale = grade;

    public int GetVersa() => m_nVersa;

    public void SetVersa(int versa) => m_nVersa = versa;
}
