using Tarnmere.Game.Data;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>Energy on its way to the top bar.</summary>
public sealed class EnergyAnimTpl : AnimTpl<EnergyAnimTpl>
{
    public void DoEnergyAnim(Vector2 burst, float interval, float originalScale, float biggestScale, int addNum, bool needBomb)
    {
        Credit(AttrType.energy, addNum);
        Recycle();
    }
}
