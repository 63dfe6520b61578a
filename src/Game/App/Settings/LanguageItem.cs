using Tarnmere.Engine.Text;
using Tarnmere.Game.Core.Localisation;

namespace Tarnmere.Game.App.Settings;

/// <summary>One row of the language panel, labelled in its own language and script.</summary>
public sealed class LanguageItem : Component
{
    const string NameKey = "Language_Name";

    Label langTxt = null!;
    Button mBtn = null!;
    Action<LanguageItem>? mOnClick;

    public LanguageEnum language;

    /// <summary>Where the mark sits while this is the current language.</summary>
    internal Node mCheckBox = null!;

    public void SetCallBack(Action<LanguageItem> callback) => mOnClick = callback;

    protected override void OnCreate()
    {
        Own(mBtn.Clicked.Listen(OnClickBox));
        langTxt.Font = Host.Texts.Fonts.For(language.ToString());
        langTxt.Text = Host.Texts.Table?.Find(NameKey, language.ToString()) ?? language.ToString();
    }

    void OnClickBox() => mOnClick?.Invoke(this);
}
