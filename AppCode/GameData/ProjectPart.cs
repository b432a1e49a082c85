using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.Content;

namespace PDLX.GameData;

/// <summary>A piece of a car that is being restored. Enough of them unlock the car.</summary>
public sealed class ProjectPart : InventoryItem, IDisplayableItem
{
    public int QuantityNeeded { get; set; } = 100;

    public VehicleBody? UnlockedVehicleBody { get; set; }

    /// <summary>What one piece too many turns into.</summary>
    public RewardData ExchangeRate { get; set; } = new();

    /// <summary>Tokens for any project may turn into this one.</summary>
    public bool RandomPoolAvailable { get; set; }

    /// <summary>The player's level from which they may.</summary>
    public int RandomPoolLevel { get; set; } = 1;

    public float RandomPoolWeight { get; set; } = 1f;

    public float BaseCrateRewardAmountMin { get; set; }

    public float BaseCrateRewardAmountMax { get; set; }

    /// <summary>That a crate contains this part, 0 to 1.</summary>
    public float BaseCrateRewardChance { get; set; }

    public AssetReference<Sprite>? Thumbnail { get; set; }

    public ProjectPartRarity? Rarity => UnlockedVehicleBody?.Rarity?.VehicleProjectPartRarity;

    public bool WideImage => true;

    public void LoadThumbnail(Image image) => ContentLoaderHelper.LoadSprite(Thumbnail, image);
}

/// <summary>A token that turns into a project of this rarity.</summary>
public sealed class ProjectPartRarity : InventoryItem
{
    public float Weight { get; set; }
}

/// <summary>A token that turns into any project.</summary>
public sealed class ProjectPartRandomPool : InventoryItem
{
    // For a player who has no project left.

    public string NoLegalCarsDialogTitle { get; set; } = "";

    public string NoLegalCarsDialogMessage { get; set; } = "";

    public RewardData NoLegalCarsReward { get; set; } = new();
}
