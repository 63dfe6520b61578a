using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Rl = Raylib_cs.Raylib;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>
/// Captures Raylib's log. Little of it matters, but some facts (which card draws, why a
/// shader is refused) are reported in no other way.
/// </summary>
internal static unsafe class LibraryLog
{
    static readonly Holder<State> Current = new(static () => new State());

    sealed class State
    {
        public bool IsVerbose, DrawsInSoftware;
        public string ShaderFault = "";
    }

    /// <summary>Whether pictures are drawn without a graphics card.</summary>
    public static bool DrawsInSoftware => Current.Value.DrawsInSoftware;

    /// <summary>Why the last shader was refused; empty after one that was not.</summary>
    public static string ShaderFault { get => Current.Value.ShaderFault; set => Current.Value.ShaderFault = value; }

    public static void Listen(bool isVerbose)
    {
        Current.Value.IsVerbose = isVerbose;
        Rl.SetTraceLogLevel(TraceLogLevel.Info);
        Rl.SetTraceLogCallback(&OnLog);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void OnLog(int level, sbyte* format, sbyte* values)
    {
        try
        {
            var text = Logging.GetLogMessage((nint)format, (nint)values);
            var state = Current.Value;
            if (text.Contains("Renderer:")) state.DrawsInSoftware = IsSoftware(text);
            if (text.StartsWith("SHADER:") && text.Contains("error:", StringComparison.OrdinalIgnoreCase)) state.ShaderFault = text;
            if (state.IsVerbose) Log.Info(text);
        }
        catch (Exception failure)
        {
            // Nothing may escape into the library, which has no way to hand it on.
            Log.Failure("window library", failure);
        }
    }

    static bool IsSoftware(string renderer) =>
        renderer.Contains("llvmpipe") || renderer.Contains("softpipe") || renderer.Contains("SwiftShader")
        || renderer.Contains("GDI Generic") || renderer.Contains("Basic Render");
}
