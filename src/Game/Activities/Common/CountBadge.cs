using Tarnmere.Engine.Text;

namespace Tarnmere.Game.Activities.Common;

/// <summary>A red dot with a number. It is hidden at 0 and stops at 99.</summary>
public sealed class CountBadge : Component
{
    const int Most = 99;

    Label mRedPointText = null!;

    public void Show(int count)
    {
        Node.Active = count > 0;
        mRedPointText.SetNumber(Math.Clamp(count, 0, Most));
    }
}
