namespace Tarnmere.Game.Core.Sound;

/// <summary>Lets the device vibrate. A computer cannot, so nothing happens.</summary>
public static class VibrationManager
{
    public static void Vibrate(long milliseconds) { }

    public static void Cancel() { }
}
