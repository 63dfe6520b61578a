using Tarnmere.Engine.Text;
using Tarnmere.Game.App;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Schedule;
using Tarnmere.Game.Orders;
using Tarnmere.Game.Progress.Flights;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Widgets;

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
