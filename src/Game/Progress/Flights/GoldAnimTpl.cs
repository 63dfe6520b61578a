using Tarnmere.Game.Data;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>Gold on its way to the top bar.</summary>
public sealed class GoldAnimTpl : AnimTpl<GoldAnimTpl>
{
    public void DoGoldAnim(Vector2 burst, float interval, float originalScale, float biggestScale, int addNum, bool needBomb)
    {
        Credit(AttrType.gold, addNum);
        Recycle();
    }
}
