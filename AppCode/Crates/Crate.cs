using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.GameData;
using Lattix.Kelvra.TimedUnlockables;
using Lattix.Saving;
using Lattix.Util.Content;
using Lattix.Util.Maths;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.Rewards;
using PDLX.SaveData;

namespace PDLX.Crates;

/// <summary>A crate with upgrade material for the player's parts. It unlocks in a crate slot before it can be opened.</summary>
public sealed class Crate : InventoryItem, ITimedUnlockable, IDisplayableItem
{
    public int UnlockDurationSeconds { get; set; }

    /// <summary>Ranks the crates; a higher one is better.</summary>
    public int Rarity { get; set; }

    public CurrencyAmount EarlyUnlockCost { get; set; } = new(CurrencyType.Gold, 0);

    /// <summary>One for each part slot. A slot that finds no part falls back to the ones before it.</summary>
    public List<CrateSlotConfiguration> SlotConfigurations { get; set; } = [];

    public CrateProjectPartConfiguration ProjectPartConfiguration { get; set; } = new();

    /// <summary>Added to every crate of this kind.</summary>
    public RewardData StaticRewards { get; set; } = new();

    /// <summary>Added when no slot yields anything.</summary>
    public RewardData ConsolationRewards { get; set; } = new();

    public AssetReference<Sprite>? Thumbnail { get; set; }

    public AssetReference<SceneObject>? Prefab { get; set; }

    public TimeSpan UnlockDuration => TimeSpan.FromSeconds(UnlockDurationSeconds);

    public bool WideImage => false;

    /// <summary>Draws the contents of one opening.</summary>
    /// <param name="milestoneRewards">Added for the number of crates that the player has opened.</param>
    public List<CrateSlotResult> CalculateContents(
        PDLXRewardDataContext context,
        GameDataManager gameDataManager,
        InventoryManager inventory,
        CarRestorationModel carRestorationModel,
        RandomNumberGenerator rng,
        RewardData? milestoneRewards
    )
    {
        var eligibleParts = CrateCalculator.GetEligibleParts(context.AppConfiguration, gameDataManager, inventory);
        var results = CrateCalculator.CalculateContents(SlotConfigurations, eligibleParts, rng);
        if (
            CrateCalculator.CalculateProjectPartContents(ProjectPartConfiguration, carRestorationModel.GetInProgressProjects(), rng) is
            { } pieces
        )
            results.Add(pieces);
        if (results.Count == 0)
            results.AddRange(CreateCrateSlotResults(context, ConsolationRewards));
        results.AddRange(CreateCrateSlotResults(context, StaticRewards));
        results.AddRange(CreateCrateSlotResults(context, milestoneRewards ?? []));
        return results;
    }

    /// <summary>One card for each entry of a fixed reward, with its tokens converted. These cannot be zapped.</summary>
    public static IEnumerable<CrateSlotResult> CreateCrateSlotResults(PDLXRewardDataContext context, RewardData reward)
    {
        foreach (var entry in context.RewardProcessingService.FinalizeRewardData(reward))
        {
            var part = entry is RewardEntryInventory { ItemID: var id } ? context.AppConfiguration.FindPartUpgradedWith(id) : null;
            yield return part is null ? new CrateSlotResult(entry) : new CrateSlotResult(part, entry.Amount, index: 0, selection: null);
        }
    }

    public void LoadThumbnail(Image image) => ContentLoaderHelper.LoadSprite(Thumbnail, image);
}
