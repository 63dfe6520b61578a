using System.Globalization;

namespace Tarnmere.Engine.Skeletons;

// A motion is a set of keys that any part of any animation can use: "door does drops 0.3".
internal sealed partial class RigCompiler
{
    const string Does = "does";

    /// <summary>
    /// Replaces each use of a motion by its keys, counted from the time of the use. Several motions of one part follow one another.
    /// Keys that the animation gives itself replace those of the motion; its swings are added to them.
    /// </summary>
    List<Statement> WithMotions(List<Statement> lines)
    {
        if (!lines.Exists(IsUse)) return lines;
        var finished = lines.FindAll(static line => !IsUse(line));
        var own = finished.ToList();
        foreach (var use in lines.Where(IsUse))
        {
            var words = Words(use);
            var part = words.Word("The name of a bone or slot");
            words.Take(Does);
            var name = words.Word("The name of the motion");
            var motion = _blocks.Find(b => b.Head.Words is ["motion", var known] && known == name) ?? throw words.Fault($"There is no motion \"{name}\".");
            words.Number("The time at which it begins");
            if (!words.IsAtEnd) words.Number("How many times as long it takes");
            words.End();
            var (isBone, slot) = (_bones.Exists(b => b.Name == part), _slots.Find(s => s.Name == part));
            if (!isBone && slot == null) throw words.Fault($"There is neither a bone nor a slot \"{part}\".");

            foreach (var line in motion.Lines)
            {
                var what = line.Words[0];
                // A figure of several pictures moves by its bone; a picture that stands still can only fade.
                if (what is "move" or "turn" or "scale" ? !isBone : slot == null) continue;
                if (own.Exists(l => Sets(l, part, what) && l.Words.ElementAtOrDefault(2) != "swing")) continue;
                var keys = Keys(line, use, what == "opacity" && slot!.Color.A > 0 ? slot.Color.A : 1);
                var same = finished.FindIndex(l => Sets(l, part, what));
                if (same < 0) finished.Add(use with { Words = [part, what, .. keys] });
                else finished[same] = use with { Words = Join(finished[same].Words, keys) };
            }
        }
        return finished;
    }

    static bool IsUse(Statement line) => line.Words.ElementAtOrDefault(1) == Does;

    static bool Sets(Statement line, string part, string what) => line.Words[0] == part && line.Words.ElementAtOrDefault(1) == what;

    /// <summary>The keys of a motion's line at the times at which they are used.</summary>
    /// <param name="opacity">Of the part in the set-up pose, to which an opacity of 1 leads.</param>
    static IEnumerable<string> Keys(Statement line, Statement use, float opacity)
    {
        var (start, stretch) = (use.Words[3], use.Words.ElementAtOrDefault(4) ?? "1");
        var place = 0;
        foreach (var word in line.Words.Skip(1))
        {
            yield return place switch
            {
                0 => $"{start}+({stretch})*({word})",
                1 when opacity < 1 => string.Create(CultureInfo.InvariantCulture, $"({word})*{opacity:0.####}"),
                _ => word,
            };
            place = word == "," ? 0 : place + 1;
        }
    }

    /// <summary>Adds keys after those of a line, but before its swings.</summary>
    static List<string> Join(IReadOnlyList<string> line, IEnumerable<string> keys)
    {
        var swings = line.ToList().IndexOf("swing");
        if (swings < 0) return [.. line, ",", .. keys];
        return [.. line.Take(swings), .. keys, ",", .. line.Skip(swings)];
    }
}
