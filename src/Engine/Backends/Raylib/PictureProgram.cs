using System.Text;
using Raylib_cs;

namespace Tarnmere.Engine.Backends.Raylib;

/// <summary>One compiled program for pictures: the common way of placing corners, and a function that gives a pixel its colour.</summary>
internal sealed unsafe class PictureProgram : IDisposable
{
    const string Corners = """
        #version 330
        in vec2 vertexPosition;
        in vec2 vertexTexCoord;
        in vec4 vertexColor;
        uniform vec4 toClip;
        out vec2 uv;
        out vec4 tint;
        void main()
        {
            uv = vertexTexCoord;
            tint = vertexColor;
            gl_Position = vec4(vertexPosition * toClip.xy + toClip.zw, 0.0, 1.0);
        }
        """;

    const string Head = """
        #version 330
        in vec2 uv;
        in vec4 tint;
        uniform sampler2D picture;
        out vec4 pixel;

        """;

    const string Foot = """

        void main() { pixel = paint(); }
        """;

    readonly int _toClip;

    public PictureProgram(string paint)
    {
        fixed (byte* corners = Encoding.ASCII.GetBytes(Corners + '\0'))
        fixed (byte* pixels = Encoding.ASCII.GetBytes(Head + paint + Foot + '\0'))
            Handle = Rlgl.LoadShaderCode((sbyte*)corners, (sbyte*)pixels);
        _toClip = Find("toClip");
    }

    public uint Handle { get; }

    int Find(string name)
    {
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0')) return Rlgl.GetLocationUniform(Handle, (sbyte*)text);
    }

    public void SetToClip(Vector4 value) => Rlgl.SetUniform(_toClip, &value, (int)ShaderUniformDataType.Vec4, 1);

    public void Dispose() => Rlgl.UnloadShaderProgram(Handle);
}
