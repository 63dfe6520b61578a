using Raylib_cs;
using Rl = Raylib_cs.Raylib;

namespace Tarnmere.Bench;

/// <summary>
/// Draws the pictures of one frame of the engine again and again, from the same textures, at the same places and sizes, and does
/// nothing else. What a frame of the engine takes longer is the engine's own.
/// </summary>
sealed class BareLoop
{
    /// <summary>Short turns: whatever else the machine does slows both sides alike.</summary>
    const int Rounds = 40, Frames = 10;

    readonly record struct Picture(Texture2D Texture, Rectangle From, Rectangle To, float Turn);

    readonly IBackend _backend;
    readonly InputState _input = new();
    readonly Action _frame;
    readonly List<Picture> _pictures;

    /// <param name="frame">Runs one frame of the engine.</param>
    public BareLoop(RecordingBackend backend, Action frame) =>
        (_backend, _frame, _pictures) = (backend, frame, backend.Record(frame).ConvertAll(ToPicture));

    /// <summary>How many times as long as the bare loop the engine takes, measured in turn.</summary>
    public IEnumerable<double> Compare()
    {
        for (var round = 0; round < Rounds; round++)
        {
            var engine = SecondsOf(_frame);
            yield return engine / SecondsOf(Draw);
        }
    }

    void Draw()
    {
        _backend.Poll(_input);
        _backend.BeginFrame();
        Rlgl.SetMatrixProjection(Matrix4x4.Transpose(Matrix4x4.CreateOrthographicOffCenter(0, _backend.Width, _backend.Height, 0, -2, 2)));
        Rl.ClearBackground(Raylib_cs.Color.Black);
        foreach (var (texture, from, to, turn) in _pictures) Rl.DrawTexturePro(texture, from, to, Vector2.Zero, turn, Raylib_cs.Color.White);
        Rlgl.DrawRenderBatchActive();
        _backend.EndFrame();
    }

    static double SecondsOf(Action frame)
    {
        // The first frames after a change still pay for it.
        for (var i = 0; i < 3; i++) frame();
        return Figure.Time(() =>
        {
            for (var i = 0; i < Frames; i++) frame();
        });
    }

    static Picture ToPicture(RecordingBackend.Drawn drawn)
    {
        var (texture, part, corner, right, foot) = drawn;
        var (across, down) = (right - corner, foot - corner);
        // A mirrored picture begins at its other side.
        if (across.X * down.Y < across.Y * down.X) (corner, across) = (right, -across);
        return new Picture(
            new Texture2D { Id = texture.Handle, Width = texture.Width, Height = texture.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 },
            new Rectangle(part.X, part.Y, part.Z - part.X, part.W - part.Y),
            new Rectangle(corner, across.Length(), down.Length()), float.RadiansToDegrees(MathF.Atan2(across.Y, across.X)));
    }
}
