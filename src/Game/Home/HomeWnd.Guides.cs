namespace Tarnmere.Game.Home;

public sealed partial class HomeWnd
{
    static void StartOnceGuide() => LockUI(false);
}
