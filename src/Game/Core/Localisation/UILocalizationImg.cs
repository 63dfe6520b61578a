using Tarnmere.Game.Data;

namespace Tarnmere.Game.Core.Localisation;

/// <summary>Shows one picture per language on its node's image, for pictures that contain words.</summary>
public sealed class UILocalizationImg : UILocalization
{
    /// <summary>In the order of <see cref="LanguageEnum"/>. A language after the last one keeps the picture shown.</summary>
    public Sprite[] mImages = [];

    Image? _image;

    protected override void UpdateLanguage()
    {
        if (Node is not { Exists: true }) return;
        _image ??= Node.Get<Image>();
        var language = (int)PlayerDataManager.Inst.GetLanguage();
        if (_image == null || language >= mImages.Length || _image.Picture == mImages[language]) return;
        _image.Picture = mImages[language];
        _image.UseNativeSize();
    }
}
