namespace Tarnmere.ContentBuilder;

/// <summary>What the last ending of a source file says of it.</summary>
internal static class Kinds
{
    /// <summary>Files that go into the content as they are, once their loader has read them.</summary>
    static readonly Dictionary<string, string> Plain = new()
    {
        [".xml"] = "layout",
        [".rig"] = "rig",
        [".particles"] = "particles",
        [".curve"] = "curve",
        [".shader"] = "material",
        [".txt"] = "text",
        [".tsv"] = "text",
    };

    public static string? OfPlain(string ending) => Plain.GetValueOrDefault(ending);
}
