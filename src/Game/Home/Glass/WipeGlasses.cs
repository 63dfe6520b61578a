using Tarnmere.Engine.Particles;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Home.Glass;

/// <summary>The fogged glass of a day's first start. Wiping it clean pays a reward, and then the home window goes on.</summary>
public sealed partial class WipeGlasses : Component, IClick, IDrag
{
    public const string Layout = "Assets/AddressableAsset/WipeGlasses/Prefabs/Glass.prefab";

    /// <summary>Radius in canvas units at which the captured screen is gone from the column.</summary>
    const float FullRange = 1200;

    const float FadeTime = 0.55f;

    static readonly Holder<WipeGlasses> Instance = new(static () => throw new InvalidOperationException("There is no glass; ask WipeGlasses.Loaded."));

    /// <summary>By how much the reveal radius grows in a sixtieth of a second, as a part of itself.</summary>
    public float AnimSpeed;

    /// <summary>Half the width and half the height of the brush.</summary>
    public float sizeX, sizeY;

    Image mRawImage = null!, mPreviewImage = null!;
    Sponge mWipper = null!;
    ParticleView mCleanUpPartical = null!;
    WipeMask _mask = null!;
    Vector2 _wipedTo;

    /// <summary>The overlay while it exists, otherwise null.</summary>
    public static WipeGlasses? Loaded => Instance.HasValue && Instance.Value.Exists ? Instance.Value : null;

    public bool canDraw { get; private set; }

    public float WipedPart => _mask.WipedPart;

    /// <summary>Takes over the captured screen, through which the glass is revealed.</summary>
    public void SetTexture(Sprite screen)
    {
        Own(screen.Texture);
        mPreviewImage.Picture = screen;
        mPreviewImage.UseNativeSize();
    }

    /// <summary>Starts the reveal.</summary>
    public void Init() => StartTask(Reveal());

    public void OnClick(PointerEvent e)
    {
        if (canDraw) mWipper.Node.WorldPosition = e.Position;
    }

    public void OnDragBegin(PointerEvent e)
    {
        _wipedTo = e.PressedAt;
        if (!canDraw) return;
        mWipper.Press();
        OnDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        var from = _wipedTo;
        _wipedTo = e.Position;
        if (!canDraw) return;
        KillGuideFinger();
        var speed = e.Step / Math.Max(Time.Delta * 60, 0.1f);
        if (speed.Length() > 4 * mWipper.RotateRange) SoundManager.Inst.PlayCustomSound(ConstData.kSound_WipeWindow);
        mWipper.Tilt(speed.X);
        mWipper.Node.WorldPosition = e.Position;
        Draw(Node.ToLocal(from), e.In(Node));
        if (WipedPart > ConstData.kWipeGlassRate) StartTask(DoCompletedAnim(Completed()));
    }

    public void OnDragEnd(PointerEvent e)
    {
        if (!canDraw) return;
        SoundManager.Inst.StopCustomSound();
        mWipper.LetGo();
    }

    protected override void OnCreate()
    {
        mRawImage.Material = mRawImage.Material!.Copy();
        mPreviewImage.Material = mPreviewImage.Material!.Copy();
        _mask = Own(new WipeMask());
        mRawImage.Material.Set("_CutTex", _mask.Texture);
        Instance.Value = this;
        if (UIManager.IsBuilt) UIManager.Inst.HoldsBackKey.Add(HoldsBackKey);
    }

    protected override void OnDestroy()
    {
        if (UIManager.IsBuilt) UIManager.Inst.HoldsBackKey.Remove(HoldsBackKey);
        ResourceManager.Inst.UnLoad(Layout);
    }

    static bool HoldsBackKey() => true;

    void Draw(Vector2 from, Vector2 to)
    {
        var width = Math.Min(Node.Width, Host.Canvas.WindowSize.X);
        _mask.Draw(Node.Rect, Node.Rect with { X = -width / 2, Width = width }, from, to, new Vector2(sizeX, sizeY));
    }

    IEnumerator<Wait> Reveal()
    {
        var (canvas, material) = (Host.Canvas, mPreviewImage.Material!);
        for (var (seconds, range) = (0f, 0f); range <= FullRange + canvas.SideWidth; seconds += Time.Delta)
        {
            range = 0.1f / AnimSpeed * (MathF.Pow(1 + AnimSpeed, seconds * 60) - 1);
            var centre = canvas.ToPixels(Vector2.Zero);
            material.Set("_CenterX", centre.X);
            material.Set("_CenterY", centre.Y);
            material.Set("_Range", range * canvas.Scale);
            yield return Wait.NextFrame;
        }
        mPreviewImage.Node.Active = false;
        yield return Wait.For(mWipper.Node.MoveXTo(0, 0.4f).Ease(Ease.OutBack));
        canDraw = true;
        ShowGuideText();
        ShowGuideFinger();
        mWipper.AnimFree();
    }

    /// <summary>Grants the reward. The day is stamped in the same save, so quitting during the animation does not bring a second one.</summary>
    SerializeVector2[] Completed()
    {
        canDraw = false;
        var player = PlayerDataManager.Inst;
        var rewards = player.GetWipeGlassedRewards();
        player.SetWipeGlasses();
        player.AddRewards(rewards, 1, refresh: false);
        return rewards;
    }

    IEnumerator<Wait> DoCompletedAnim(SerializeVector2[] rewards)
    {
        Node.Animate(0, 1, FadeTime, fade => mRawImage.Material!.Set("_Fade", fade)).Ease(Ease.Linear).Then(() => mRawImage.Enabled = false);
        KillGuideText();
        mWipper.Vanish();
        mCleanUpPartical.Play();
        yield return Wait.Seconds(0.4f);
        yield return Wait.For(ShowRewards(rewards));
        Instance.Forget();
        Node.Destroy();
        HomeWnd.Current?.AfterWipeGlasses();
    }
}
