using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using PDLX.Menu;

namespace PDLX.GameData;

/// <summary>How rare a part or car is, and so what it costs to upgrade and how fast it mends.</summary>
public sealed class PartRarity : DataAsset
{
    public string DisplayName { get; set; } = "";

    /// <summary>Points of durability per minute.</summary>
    public float BaseRepairRate { get; set; } = 4f;

    /// <summary>Material for the upgrade from each level, the first one first. There are as many upgrades as entries.</summary>
    public LeveledInteger PartsUpgradeCost { get; set; } = new();

    public LeveledInteger CashUpgradeCost { get; set; } = new();

    public AssetReference<Sprite>? PostPlayBackground { get; set; }

    public AssetReference<Sprite>? PartCardBackground { get; set; }

    public AssetReference<Sprite>? IconBackground { get; set; }

    public AssetReference<Sprite>? ManagementBackground { get; set; }

    /// <summary>Of the projects that cars of this rarity are restored with.</summary>
    public ProjectPartRarity? VehicleProjectPartRarity { get; set; }

    public void LoadPostPlayBackground(Image image) => Load(PostPlayBackground, image);

    public void LoadPartCardPlayBackground(Image image) => Load(PartCardBackground, image);

    public void LoadIconBackground(Image image) => Load(IconBackground, image);

    public void LoadManagementBackground(Image image) => Load(ManagementBackground, image);

    private static void Load(AssetReference<Sprite>? sprite, Image image) =>
        ImageUtil.LoadSpriteWithFade(sprite, image, ImageUtil.ItemFadeSeconds);
}
