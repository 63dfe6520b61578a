using Tarnmere.Engine.Skeletons;

namespace Tarnmere.Engine.Tests.Skeletons;

/// <summary>Rigs of a few lines, made in place.</summary>
static class Rigs
{
    public static RigData Compile(string text, Func<string, Sprite?>? sprites = null) =>
        new RigCompiler(RigFile.Parse("test", text), sprites ?? (static _ => null)).Compile();
}
