using Tarnmere.Game.Data;

namespace Tarnmere.Game.App;

public sealed partial class Shell
{
    /// <summary>Switches texts and fonts to the player's language.</summary>
    public void ChangeLanguage() => Host.Texts.Language = PlayerDataManager.Inst.GetLanguage().ToString();
}
