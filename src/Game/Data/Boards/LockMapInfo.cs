namespace Tarnmere.Game.Data.Boards;

/// <summary>The lock that lies over an area of the main board.</summary>
[Serializable]
public struct LockMapInfo
{
    public int UnlockLevel;
    public float PosX, PosY;
}
