using Tarnmere.Engine.Text;
using Tarnmere.Game.Data;

namespace Tarnmere.Game.App;

public sealed partial class Shell
{
    /// <summary>The font of the player's language, used by labels that set none.</summary>
    public FontSet CurFont => Host.Texts.Font;

    /// <summary>The font of numbers and of most languages.</summary>
    public FontSet DefaultFont => Host.Texts.Fonts.Default;

    /// <summary>Switches texts and fonts to the player's language.</summary>
    public void ChangeLanguage() => Host.Texts.Language = PlayerDataManager.Inst.GetLanguage().ToString();
}
