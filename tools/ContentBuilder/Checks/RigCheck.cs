using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Skeletons;

namespace Tarnmere.ContentBuilder.Checks;

/// <summary>Compiles every rig with its templates, which cannot be checked file by file.</summary>
internal sealed class RigCheck : IContentCheck
{
    public void Run(ContentView content)
    {
        foreach (var rig in content.OfKind("rig"))
        {
            try { Make(rig, content); }
            catch (ContentFault fault) { content.Fault(rig.Source, rig.Line > 0 ? rig.Line : fault.Line, fault.Message); }
        }
    }

    /// <summary>The rig without its pictures; null when it has no file of its own.</summary>
    public static RigData? Make(ContentItem rig, ContentView content)
    {
        if (rig.Read is not RigFile file) return null;
        file = file.Complete(address => content.Items.GetValueOrDefault(address)?.Read as RigFile);
        return new RigCompiler(file, static _ => null).Compile();
    }
}
