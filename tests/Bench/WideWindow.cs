using Tarnmere.Game.App;
using Tarnmere.Game.UI;
using Tarnmere.Playtest;

namespace Tarnmere.Bench;

/// <summary>
/// What a wide window costs where the processor draws: nearly all of it is pixels, whose number is the same on every machine. The list shows all aquariums
/// there, and its scenery hides that of home, which would be drawn three times as often.
/// </summary>
sealed class WideWindow() : Figure("times that a frame of the aquarium list draws each pixel of a wide window", 2, "times")
{
    const int Width = 1800, Height = 1000;
    const int OpeningFrames = 60, MostFrames = 3000;

    protected override IEnumerable<double> Measure()
    {
        var pixels = new PixelCount();
        using var session = new Session(LateSave.Disk(), new ManualClock(new SystemClock().Now), seed: 1, static (_, _) => { }, graphics: pixels);
        (session.Backend.Width, session.Backend.Height) = (Width, Height);
        RunUntil(static () => Shell.IsThere && Shell.inst.LoadHomeOver && !UIManager.Inst.IsWndOpen(WindowType.LogoWnd));
        UIManager.Inst.OpenWnd(WindowType.FishBowlWnd);
        RunUntil(static () => UIManager.Inst.IsWndOpen(WindowType.FishBowlWnd));
        for (var i = 0; i < OpeningFrames; i++) session.RunFrame();
        // Until its pictures are there, nothing knows that they hide what lies behind.
        RunUntil(() => !session.Host.Assets.IsLoading);
        if (UIManager.Inst.CurWnd?.Type != WindowType.FishBowlWnd) throw new InvalidOperationException("The list is covered or has closed.");
        yield return pixels.InLastFrame / (Width * Height);

        void RunUntil(Func<bool> condition)
        {
            for (var frame = 0; !condition(); frame++)
            {
                if (frame == MostFrames) throw new InvalidOperationException("The list does not open.");
                session.RunFrame();
                Thread.Sleep(1);
            }
        }
    }

    sealed class PixelCount : IGraphics
    {
        public double InLastFrame { get; private set; }
        public bool IsDrawing => true;
        public bool CanCopy => true;

        public void Clear(Color color) => InLastFrame = 0;

        public void Submit(in Batch batch, ReadOnlySpan<Vertex> corners)
        {
            var clip = batch.Clip ?? new PixelRect(0, 0, Width, Height);
            int left = Math.Max(clip.X, 0), right = Math.Min(clip.X + clip.Width, Width);
            int top = Math.Max(clip.Y, 0), bottom = Math.Min(clip.Y + clip.Height, Height);
            for (var i = 0; i < corners.Length; i += 4)
            {
                var (a, b) = (corners[i], corners[i + 2]);
                InLastFrame += Math.Max(0, Math.Min(Math.Max(a.X, b.X), right) - Math.Max(Math.Min(a.X, b.X), left))
                    * Math.Max(0, Math.Min(Math.Max(a.Y, b.Y), bottom) - Math.Max(Math.Min(a.Y, b.Y), top));
            }
        }

        public Texture Create(int width, int height, ReadOnlySpan<byte> pixels, bool mipmaps) => new(this, width, height, 0);
        public Texture Capture(PixelRect area) => new(this, area.Width, area.Height, 0);
        public byte[] Read(Texture texture) => new byte[texture.Width * texture.Height * 4];
        public void Write(Texture texture, PixelRect area, ReadOnlySpan<byte> pixels) { }
        public void Copy(Texture from, PixelRect area, Texture to, int x, int y) { }
        public void Release(Texture texture) { }
    }
}
