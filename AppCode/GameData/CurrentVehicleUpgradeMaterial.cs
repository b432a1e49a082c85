using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.GameData;
using Lattix.Util.Content;

namespace PDLX.GameData;

/// <summary>A reward token that becomes upgrade material for the selected car.</summary>
public sealed class CurrentVehicleUpgradeMaterial : InventoryItem, IDisplayableItem
{
    public AssetReference<Sprite>? Thumbnail { get; set; }

    public bool WideImage => false;

    public void LoadThumbnail(Image image) => ContentLoaderHelper.LoadSprite(Thumbnail, image);
}
