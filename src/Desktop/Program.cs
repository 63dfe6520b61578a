using Tarnmere.Engine;
using Tarnmere.Engine.Backends.Raylib;
using Tarnmere.Engine.Storage;
using Tarnmere.Game.App;
using Tarnmere.Game.Core.Assets;

var clock = new SystemClock();
var backend = new RaylibBackend(new WindowOptions("Tarnmere"));
using var host = new Host(backend, clock, (ulong)clock.Now.Ticks);
host.Assets.OpenInstalled(Path.Combine(PlayerFolder.Of("Tarnmere"), "content"), ContentHosts.Primary);
Game.Begin(host);
while (host.RunFrame())
{
    if (args is not ["--screenshot", var path, ..] || host.RealSeconds < 1) continue;
    backend.SaveScreenshot(path);
    host.Quit();
}
