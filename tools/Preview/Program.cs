using Tarnmere.Engine;
using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Backends.Raylib;
using Tarnmere.Engine.Drawing;
using Tarnmere.Engine.Layouts;
using Tarnmere.Preview;

if (args is [] or ["--help"] or ["-h"])
{
    Console.WriteLine(Options.Help);
    return args.Length == 0 ? 2 : 0;
}
Options options;
try { options = Options.Read(args); }
catch (FormatException reason)
{
    Console.Error.WriteLine($"{reason.Message} ./preview --help tells more.");
    return 2;
}

var content = ContentFolder.Find();
var layouts = new Layouts(Path.Combine(content, "../../content"));
var clock = new ManualClock();
var size = ((int)(options.Width * options.Scale), (int)(options.Height * options.Scale));
using var host = new Host(new RaylibBackend(new WindowOptions("Preview", size, IsSilent: true)), clock, seed: 1);
foreach (var folder in (ReadOnlySpan<string>)[ContentFolder.Renewable, ContentFolder.Installed])
    host.Assets.Open(ContentFolder.Open(Path.Combine(content, folder)));
Vocabulary.Current.Add(typeof(Tarnmere.Game.App.Game).Assembly);
host.Texts.Table = new Texts(host.Assets);
host.Texts.Language = options.Language;
host.RunFrame();

var stage = new Stage(host, layouts, options);
if (stage.Show() is not { } thing)
{
    Console.Error.WriteLine($"There is nothing to see at {stage.Address}.");
    return 1;
}
if (options.Data == "list")
{
    Console.WriteLine(string.Join('\n', DataSets.NamesIn(thing)));
    return 0;
}

const double step = 1 / 60.0;
for (var time = 0.0; time < options.At; time += step)
{
    clock.Advance(Math.Min(step, options.At - time));
    host.RunFrame();
}
using (var picture = host.Backend.Graphics.Capture(stage.AreaOf(thing))) PngFile.Write(options.Output, host.Backend.Graphics, picture);
return 0;
