namespace Tarnmere.Game.Home;

/// <summary>The fish or decoration that is being edited.</summary>
/// <param name="Id">Its table row.</param>
/// <param name="Index">Its sprite, see <see cref="FishDecSprite.m_nIndex"/>.</param>
/// <param name="ScaleGrade">A decoration's size, from -3 to 3.</param>
/// <param name="Versa">-1 for a mirrored decoration, otherwise 1.</param>
public readonly record struct Selection(int Id, int Index, int ScaleGrade, int Versa);
