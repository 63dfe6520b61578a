using Tarnmere.Engine.Text;
using Tarnmere.Game.Data;

namespace Tarnmere.Game.App;

public sealed partial class Shell
{
    /// <summary>The font of the player's language: what labels without a font of their own write in.</summary>
    public FontSet CurFont => Host.Texts.Font;

    /// <summary>The font of numbers and of most languages.</summary>
    public FontSet DefaultFont => Host.Texts.Fonts.Default;

    /// <summary>Texts and fonts follow the language that the player has chosen.</summary>
    public void ChangeLanguage() => Host.Texts.Language = PlayerDataManager.Inst.GetLanguage().ToString();
}
