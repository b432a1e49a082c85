using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.Content;

namespace PDLX.GameData;

/// <summary>A part for the restoration of one car. Enough of them unlock the car.</summary>
public sealed class ProjectPart : InventoryItem, IDisplayableItem
{
    public int QuantityNeeded { get; set; } = 100;

    public VehicleBody? UnlockedVehicleBody { get; set; }

    /// <summary>What each surplus part is exchanged for.</summary>
    public RewardData ExchangeRate { get; set; } = new();

    /// <summary>Whether random-pool and rarity tokens may become this part.</summary>
    public bool RandomPoolAvailable { get; set; }

    /// <summary>The lowest player level at which they may.</summary>
    public int RandomPoolLevel { get; set; } = 1;

    public float RandomPoolWeight { get; set; } = 1f;

    public float BaseCrateRewardAmountMin { get; set; }

    public float BaseCrateRewardAmountMax { get; set; }

    /// <summary>The chance, 0 to 1, that a crate contains this part.</summary>
    public float BaseCrateRewardChance { get; set; }

    public AssetReference<Sprite>? Thumbnail { get; set; }

    public ProjectPartRarity? Rarity => UnlockedVehicleBody?.Rarity?.VehicleProjectPartRarity;

    public bool WideImage => true;

    public void LoadThumbnail(Image image) => ContentLoaderHelper.LoadSprite(Thumbnail, image);
}

/// <summary>A reward token that becomes a project part of this rarity.</summary>
public sealed class ProjectPartRarity : InventoryItem
{
    public float Weight { get; set; }
}

/// <summary>A reward token that becomes a part of a project that the player has not started.</summary>
public sealed class ProjectPartRandomPool : InventoryItem
{
    // When no such project is left

    public string NoLegalCarsDialogTitle { get; set; } = "";

    public string NoLegalCarsDialogMessage { get; set; } = "";

    public RewardData NoLegalCarsReward { get; set; } = new();
}
