using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Activities.Common;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Activities.Kitchen;

/// <summary>Explains the dice kitchen.</summary>
public sealed class KitchenOrderHelpWnd : ActivityHelpWnd
{
    [DataSet("open")]
    void ShowOpen() => SampleKitchen.Open(this, WindowType.KitchenOrderHelpWnd);
}
