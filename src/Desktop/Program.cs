using System.Runtime.InteropServices;
using Tarnmere.Engine;
using Tarnmere.Engine.Backends.Raylib;
using Tarnmere.Engine.Storage;
using Tarnmere.Game.App;

var folder = PlayerFolder.Of("Tarnmere");
FolderDisk disk;
try { disk = new FolderDisk(folder); }
catch (FolderInUseException)
{
    Console.Error.WriteLine("Tarnmere is already open.");
    return 1;
}

var clock = new SystemClock();
var backend = new RaylibBackend(new WindowOptions("Tarnmere"));
using var host = new Host(backend, clock, (ulong)clock.Now.Ticks) { Saves = new SaveFolder(disk) };
host.Assets.OpenInstalled(Path.Combine(folder, "content"), host.Preferences.GetString("ContentHost"));
Game.Begin(host);

// The system asks on a thread of its own; the game ends, and saves, between two frames.
var isAskedToEnd = false;
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, AskToEnd);
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, AskToEnd);
using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, AskToEnd);

while (host.RunFrame())
{
    if (Volatile.Read(ref isAskedToEnd)) host.Quit();
    if (args is not ["--screenshot", var path, ..] || host.RealSeconds < 1) continue;
    backend.SaveScreenshot(path);
    host.Quit();
}
return 0;

void AskToEnd(PosixSignalContext signal)
{
    signal.Cancel = true;
    Volatile.Write(ref isAskedToEnd, true);
}
