namespace Tarnmere.Game.Data.Aquariums;

/// <summary>A decoration in an aquarium.</summary>
[Serializable]
public sealed class DecData
{
    public int m_nId;
    public int m_nIndex;
    public double m_dX, m_dY;

    /// <summary>From -3 to 3; 0 is its own size.</summary>
    public int m_nScale;

    /// <summary>-1: mirrored.</summary>
    public int m_nVersa = 1;
}
