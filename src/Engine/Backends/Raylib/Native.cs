using System.Runtime.InteropServices;

namespace Tarnmere.Engine.Backends.Raylib;

/// <summary>Functions of the library that its C# binding leaves out or declares without their arguments.</summary>
internal static partial class Native
{
    public const uint ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9;
    public const int ColorBuffer = 0x4000;

    /// <summary>Copies between the two bound framebuffers. The last two of each four are the far corner, not a size.</summary>
    [LibraryImport("raylib", EntryPoint = "rlBlitFramebuffer")]
    public static partial void Blit(int left, int top, int right, int bottom, int toLeft, int toTop, int toRight, int toBottom, int buffers);
}
