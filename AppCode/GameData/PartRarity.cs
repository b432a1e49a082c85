using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using PDLX.Menu;

namespace PDLX.GameData;

/// <summary>The rarity of a part or car. It sets the upgrade costs and how fast a car repairs itself.</summary>
public sealed class PartRarity : DataAsset
{
    public string DisplayName { get; set; } = "";

    /// <summary>Points of durability per minute.</summary>
    public float BaseRepairRate { get; set; } = 4f;

    /// <summary>The material for each upgrade, lowest level first. The number of entries is the number of upgrades.</summary>
    public LeveledInteger PartsUpgradeCost { get; set; } = new();

    public LeveledInteger CashUpgradeCost { get; set; } = new();

    public AssetReference<Sprite>? PostPlayBackground { get; set; }

    public AssetReference<Sprite>? PartCardBackground { get; set; }

    public AssetReference<Sprite>? IconBackground { get; set; }

    public AssetReference<Sprite>? ManagementBackground { get; set; }

    /// <summary>The rarity of the project parts for cars of this rarity.</summary>
    public ProjectPartRarity? VehicleProjectPartRarity { get; set; }

    public void LoadPostPlayBackground(Image image) => Load(PostPlayBackground, image);

    public void LoadPartCardPlayBackground(Image image) => Load(PartCardBackground, image);

    public void LoadIconBackground(Image image) => Load(IconBackground, image);

    public void LoadManagementBackground(Image image) => Load(ManagementBackground, image);

    private static void Load(AssetReference<Sprite>? sprite, Image image) =>
        ImageUtil.LoadSpriteWithFade(sprite, image, ImageUtil.ItemFadeSeconds);
}
