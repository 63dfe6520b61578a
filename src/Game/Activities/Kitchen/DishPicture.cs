using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Activities.Kitchen;

/// <summary>The large pictures of the dishes, which stand on a plate and so have no coaster.</summary>
static class DishPicture
{
    const string Folder = "KitchenDishes";

    /// <summary>A dish without such a picture shows its item icon.</summary>
    public static void Show(MergeImage image, int id)
    {
        if (ResourceManager.Inst.CheckIfAddressableResourceExists(string.Format(Utils.IconPath, id, Folder)))
            Utils.SetSprite(image, new SerializeStrVector2($"{id}", Folder));
        else Utils.SetSprite(image, id);
    }
}
