using Tarnmere.Game.Data;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>Gems on their way to the top bar.</summary>
public sealed class GemAnimTpl : AnimTpl<GemAnimTpl>
{
    public void DoGemAnim(Vector2 burst, float interval, float originalScale, float biggestScale, int addNum, bool needBomb)
    {
        Credit(AttrType.gem, addNum);
        Recycle();
    }
}
