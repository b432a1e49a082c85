/*
 * Carries out the player's upgrades, swaps and selections of parts by the rules in the model, and
 * tells listeners about them through events. Upgrading and fitting change the model first, then
 * refresh the cached view models of the parts concerned, and only then raise their event, so that
 * listeners find current data. A view model enters the cache when it is first asked for; from then
 * on, inventory and durability changes refresh it as well. A refused upgrade or swap raises none
 * of these events.
 */
using Lattix.Badges;
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Saving;
using PDLX.Analytics;
using PDLX.GameData;
using PDLX.Menu.Garage.Parts;

namespace PDLX.Menu.Garage.Model;

/// <summary>Fits, upgrades and selects parts for the player, and keeps one view model per part up to date.</summary>
public sealed class VehiclePartManagementController
{
    private const string UpgradeLocation = "Part Upgrade";
    private const string SwapSource = "swap";

    private readonly VehiclePartManagementModel model;
    private readonly MessageQueueManager messages;
    private readonly SpendingService spending;
    private readonly IPurchaseResultFactory purchaseResults;
    private readonly GarageModel garage;
    private readonly IBadgeService badges;
    private readonly AppConfiguration configuration;
    private readonly CarRestorationModel restorations;
    private readonly Dictionary<VehiclePartInstanceData, PartViewModel> viewModels = [];

    public VehiclePartManagementController(
        VehiclePartManagementModel model,
        MessageQueueManager messages,
        DurabilityController durability,
        SpendingService spending,
        IPurchaseResultFactory purchaseResults,
        GarageModel garage,
        InventoryManager inventory,
        IBadgeService badges,
        AppConfiguration configuration,
        CarRestorationModel restorations
    )
    {
        this.model = model;
        this.messages = messages;
        this.spending = spending;
        this.purchaseResults = purchaseResults;
        this.garage = garage;
        this.badges = badges;
        this.configuration = configuration;
        this.restorations = restorations;
        inventory.Spent += OnInventoryChanged;
        inventory.Earned += OnInventoryChanged;
        // The event does not say which car has changed, so the whole cache is refreshed.
        durability.DurabilityChanged += () => RefreshViewModels(static _ => true);
    }

    /// <summary>
    /// Raised only after a paid upgrade and the refresh of the view model, with the stats from both
    /// levels.
    /// </summary>
    public event Action<VehiclePartInstanceData, PartStatsUpgradeTransition>? PartUpgraded;

    /// <summary>With the part that was fitted before, if any, and the new one.</summary>
    public event Action<VehiclePartInstanceData?, VehiclePartInstanceData>? PartSwapped;

    public event Action<VehiclePartSelectionButton>? PartInfoRequested;

    public event Action<VehiclePartInstanceData>? PartSelected;

    public event Action<VehiclePartManagementSection>? PartSectionSelected;

    /// <summary>The open tab of the part list; null while the list is closed.</summary>
    public VehiclePartType? CurrentlyDisplayedPartType { get; set; }

    /// <summary>
    /// Creates the view model on the first request and keeps it; later requests refresh and return
    /// the same object, so its holders share one instance.
    /// </summary>
    public PartViewModel GetPartViewModel(VehiclePartInstanceData part)
    {
        if (viewModels.TryGetValue(part, out var viewModel))
            viewModel.Refresh();
        else
            viewModels[part] = viewModel = new PartViewModel(part, model, restorations);
        return viewModel;
    }

    /// <summary>
    /// Does nothing for a part whose view model has not been requested yet.
    /// </summary>
    public void RefreshPartViewModel(VehiclePartInstanceData part) => viewModels.GetValueOrDefault(part)?.Refresh();

    public bool IsEquippedPart(VehiclePartInstanceData part) => model.IsEquippedPart(part);

    /// <inheritdoc cref="VehiclePartManagementModel.HasPartsToUpgrade"/>
    public bool HasPartsToUpgrade(VehiclePartInstanceData part) => model.HasPartsToUpgrade(part);

    /// <summary>The number of owned parts whose material suffices for an upgrade.</summary>
    public int GetUpgradesAvailable() => model.GetAllOwnedParts().Count(HasPartsToUpgrade);

    /// <summary>
    /// The stats are what the part adds to the current car, even when it is not fitted, since the
    /// model calculates them with the part put in its slot.
    /// </summary>
    public PartStatsLevelPresentation BuildPartStatsLevelPresentation(VehiclePartInstanceData part) =>
        PartStatsLevelPresentation.Build(part, model.IsOwned(part), model.CalculatePartStats(part));

    /// <summary>Upgrades the part, or tells the player what is missing.</summary>
    public void UpgradePart(VehiclePartInstanceData part)
    {
        // Taken before the model raises the level, since the transition needs the old stats.
        var before = BuildPartStatsLevelPresentation(part);
        if (!model.UpgradePart(part))
        {
            ExplainFailedUpgrade(part);
            return;
        }

        RefreshPartViewModel(part);
        var after = BuildPartStatsLevelPresentation(part);
        AnalyticsMainMenuEvents.PartUpgraded(part.Part.ID, part.Level);
        PartUpgraded?.Invoke(part, new PartStatsUpgradeTransition(before, after));
    }

    /// <summary>Fits a part. For a car body, the <see cref="GarageController"/> switches to that car on <see cref="PartSwapped"/>.</summary>
    public void EquipPart(VehiclePartInstanceData part)
    {
        if (!model.IsOwned(part))
        {
            messages.GameMessages.QueueAlert("You don't own this part!");
            return;
        }

        var previous = model.GetEquippedPartOfSameType(part);
        // Fitting the part that is already fitted ends here, without an event or analytics.
        if (previous == part)
            return;

        // Read before the swap, because fitting a car body leads to a change of the current car.
        var carId = garage.VehicleSelection.VehicleBody!.ID;
        var fittedBefore = garage.GetSelectedParts();
        model.EquipPart(part);
        if (previous is not null)
            RefreshPartViewModel(previous);
        RefreshPartViewModel(part);
        PartSwapped?.Invoke(previous, part);

        // Must follow PartSwapped, during which the car may be switched. Lists what is fitted now
        // but was not before, apart from the new part: with A and B before, C newly fitted and B,
        // C and D now, only D is listed.
        List<string> cameAlong = [.. garage.GetSelectedParts().Except([.. fittedBefore, part]).Select(static fitted => fitted.Part.ID)];
        AnalyticsMainMenuEvents.PartEquipped(part.Part.ID, carId, previous?.Part.ID, part.Part.PartType?.ID, SwapSource, cameAlong);
        if (part.Part is VehicleBody body)
            Log.D($"Vehicle performance group: {body.VehicleConfiguration?.PerformanceGroup}");
    }

    public void RequestPartInfo(VehiclePartSelectionButton button) => PartInfoRequested?.Invoke(button);

    public void SelectPart(VehiclePartInstanceData part)
    {
        ClearBadges(VehiclePartManagementSection.Parts);
        PartSelected?.Invoke(part);
    }

    public void SelectPartSection(VehiclePartManagementSection section)
    {
        ClearBadges(section);
        PartSectionSelected?.Invoke(section);
    }

    /// <summary>
    /// Asks for the cost again, which is still that of the failed upgrade because the level has not
    /// changed. At the maximum level there is no cost, and the player gets no message.
    /// </summary>
    private void ExplainFailedUpgrade(VehiclePartInstanceData part)
    {
        if (model.GetUpgradeCost(part) is not { } cost)
            return;

        // The pattern needs at least one shortage. An empty list means that the payment failed
        // although each amount is affordable, which leaves only the general alert.
        if (spending.GetUnaffordableAmounts(cost).ToList() is [_, ..] shortages)
            purchaseResults.CreateFailurePurchaseResult(shortages, UpgradeLocation).HandlePurchaseResult();
        else
            messages.GameMessages.QueueAlert("Can't upgrade part!");
    }

    private void ClearBadges(VehiclePartManagementSection section)
    {
        var locations = configuration.BadgeLocations;
        // A section other than Vehicles clears the badges for parts.
        var isCars = section == VehiclePartManagementSection.Vehicles;
        badges.ClearAllChildren(isCars ? locations.CarsRestored : locations.UpgradeableParts);
        badges.ClearAllChildren(isCars ? locations.NewCarRestorationProjects : locations.NewParts);
    }

    /// <summary>
    /// Spending and earning share this handler. The amount is ignored, as the item's ID alone
    /// decides which view models are affected.
    /// </summary>
    private void OnInventoryChanged(string id, int amount) => RefreshViewModels(viewModel => viewModel.DependsOnItem(id));

    /// <summary>Works on a copy, because listeners may ask for further view models.</summary>
    private void RefreshViewModels(Func<PartViewModel, bool> isAffected)
    {
        foreach (var viewModel in viewModels.Values.Where(isAffected).ToArray())
            viewModel.Refresh();
    }
}
