namespace Tarnmere.Game.Core.Assets;
public sealed partial class ResourceManager
{
    public bool UseCDN { get; set; } = true;
    public int LoadPlayerLevel() => 1;
}
