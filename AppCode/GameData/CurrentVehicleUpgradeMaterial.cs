using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.GameData;
using Lattix.Util.Content;

namespace PDLX.GameData;

/// <summary>A token that turns into the upgrade material of whatever car the player has selected.</summary>
public sealed class CurrentVehicleUpgradeMaterial : InventoryItem, IDisplayableItem
{
    public AssetReference<Sprite>? Thumbnail { get; set; }

    public bool WideImage => false;

    public void LoadThumbnail(Image image) => ContentLoaderHelper.LoadSprite(Thumbnail, image);
}
