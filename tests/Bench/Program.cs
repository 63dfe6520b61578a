using System.Text.Encodings.Web;
using System.Text.Json;
using Tarnmere.Bench;
using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Home;
using Tarnmere.Tests;

// A figure that nothing can measure yet has no line here.
Figure[] figures =
[
    new FullFrame(), new FullAquarium(), new FullBoard(), new BusyMine(),
    new IdleMemory("memory allocated in a frame in which nothing happens", static host => FullScreen.Fill(host)),
    new IdleMemory("memory allocated in a frame in which nothing happens on the board", FullBoard.Open),
    // The list brings a row now and then whose text is not cached yet.
    new IdleMemory("memory allocated in a frame in which everything moves", Stage.Show, limit: 16),
    new HeadlessSpeed("headless home with 15 fish and 20 decorations, against real time", 200, FullAquarium.OpenHome),
    new HeadlessSpeed("headless board with 63 items, against real time", 400, FullBoard.Open),
    new MessageMemory(), new TimerMemory(), new SavingTime(), new StartUp(), new HomeComing(), new ResidentMemory(),
    new MinimisedLoad(), new PlayedFrames.Slowest(), new PlayedFrames.FirstWindow(),
];

var rows = new List<object>();
foreach (var figure in figures)
{
    ProcessState.Reset();
    // Layouts name the game's classes.
    Vocabulary.Current.Add(typeof(GameBgLayer).Assembly);
    var value = Math.Round(figure.Median(), 2);
    var isKept = figure.IsLeast ? value >= figure.Limit : value <= figure.Limit;
    var bound = figure.IsLeast ? "at least" : "at most";
    Console.WriteLine($"{figure.Name,-65} {value,9:0.##} {figure.Unit,-13} {bound} {figure.Limit}{(isKept ? "" : "  MISSED")}");
    rows.Add(new { figure.Name, Value = value, figure.Unit, figure.Limit, figure.IsLeast, IsKept = isKept });
}

if (args is not ["--json", var file]) return;
var options = new JsonSerializerOptions
{
    WriteIndented = true,
    PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
    Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping
};
File.WriteAllText(file, JsonSerializer.Serialize(rows, options) + "\n");
