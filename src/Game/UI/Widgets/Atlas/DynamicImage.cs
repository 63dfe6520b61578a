using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.UI.Widgets;

namespace DIvaru;

/// <summary>
/// The icon of an item on a board. One that is in memory is there at once, so that an item which changes hands does not blink;
/// any other appears when it has been loaded.
/// </summary>
public sealed class DynamicImage : MergeImage
{
    /// <summary>Where icons that arrive alone are gathered.</summary>
    public DynamicAtlasType atlasGroup;

    /// <summary>The item that is shown; -1 for none.</summary>
    public int CurID { get; private set; } = -1;

    DynamicAtlas Atlas => DynamicAtlasMgr.S.GetDynamicAtlas(atlasGroup);

    /// <summary>Shows the icon of an item. An unknown one leaves everything as it is.</summary>
    public void SetImage(int id)
    {
        if (TableManager.Inst.GetItemInfoByID(id) is not { } row) return;
        SetImage(row.IconName);
        CurID = id;
    }

    /// <param name="name">Name and folder of the icon.</param>
    public void SetImage(SerializeStrVector2 name)
    {
        if (spriteName == name || name.x == null) return;
        Utils.UnLoadSprite(this);
        spriteName = name;
        if (Atlas.Find(name.x) is { } gathered)
        {
            Appear(gathered);
            return;
        }
        var address = string.Format(Utils.IconPath, name.x, name.y);
        if (Host.Assets.Loaded<Sprite>(address) is { } there) Appear(there);
        else Utils.SetColorAlpha(this, 0);
        AddressableData = ResourceManager.Inst.LoadAsync<Sprite>(address, Take, GiveUp, this);
    }

    /// <summary>Forgets the icon: its view goes back to the pool.</summary>
    public void OnRecycle()
    {
        Utils.UnLoadSprite(this);
        CurID = -1;
    }

    protected override void OnUseEnded()
    {
        base.OnUseEnded();
        CurID = -1;
    }

    void Take(Sprite icon)
    {
        var gathered = Atlas.SetTexture(icon);
        Appear(gathered ?? icon);
        if (gathered == null) return;
        ResourceManager.Inst.UnLoad(AddressableData);
        AddressableData = null;
    }

    void GiveUp()
    {
        // The next request for this icon tries again.
        OnRecycle();
        Utils.SetColorAlpha(this, 1);
        Utils.ShowMissingIcon(this);
    }

    void Appear(Sprite icon)
    {
        Picture = icon;
        Utils.SetColorAlpha(this, 1);
    }
}
