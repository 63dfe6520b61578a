using System.Text.Encodings.Web;
using System.Text.Json;
using Tarnmere.Bench;
using Tarnmere.Engine.Backends.Raylib;
using Tarnmere.Tests;

// A figure that nothing can measure yet has no line here.
Figure[] figures =
[
    new FullFrame(), new FullAquarium(),
    new IdleMemory("memory allocated in a frame in which nothing happens", static () => FullScreen.OpenWindow()),
    // The list brings a row now and then whose text nobody has seen before.
    new IdleMemory("memory allocated in a frame in which everything moves", OpenStage, limit: 16),
    new MessageMemory(), new TimerMemory(), new SavingTime(), new HeadlessSpeed(), new StartUp(), new HomeComing(),
];

var rows = new List<object>();
foreach (var figure in figures)
{
    var value = Math.Round(figure.Median(), 2);
    var isKept = figure.IsLeast ? value >= figure.Limit : value <= figure.Limit;
    Console.WriteLine($"{figure.Name,-65} {value,9:0.##} {figure.Unit,-13} {(figure.IsLeast ? "at least" : "at most")} {figure.Limit}{(isKept ? "" : "  MISSED")}");
    rows.Add(new { figure.Name, Value = value, figure.Unit, figure.Limit, figure.IsLeast, IsKept = isKept });
}

if (args is not ["--json", var file]) return;
var options = new JsonSerializerOptions { WriteIndented = true, PropertyNamingPolicy = JsonNamingPolicy.CamelCase, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
File.WriteAllText(file, JsonSerializer.Serialize(rows, options) + "\n");

static Host OpenStage()
{
    var host = new Host(new RaylibBackend(new WindowOptions("Tarnmere is measured", (600, 1000), IsSilent: true, IsPaced: false)), new SystemClock(), seed: 1);
    Stage.Show(host);
    return host;
}
