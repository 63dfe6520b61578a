namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    public bool SettingMusicOn { get; set; } = true;
    public bool SettingSoundOn { get; set; } = true;
}
