using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.Analytics;
using PDLX.Currencies;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Sounds;
using PDLX.Menu.Garage.Crew;
using PDLX.Menu.Garage.Sponsorships;
using PDLX.RaceEvents;
using PDLX.SaveData;

namespace PDLX.Menu.Garage.Model;

/// <summary>
/// Changes the selected car, and recalculates its stats whenever something that affects them changes. Races, missions and rewards use it as
/// much as the garage does.
/// </summary>
public sealed class GarageController
{
    private const string RepairSource = "Garage";

    private readonly GarageModel model;
    private readonly DurabilityController durability;
    private readonly QuickRepairController quickRepair;
    private readonly RaceEntryGate raceEntry;
    private readonly MessageQueueManager messages;
    private readonly IPurchaseResultFactory purchaseResults;
    private readonly GeneralAudioManager audio;
    private bool hasLoggedLaunch;
    private bool hasLoggedFirstCar;

    public GarageController(
        GarageModel model,
        VehiclePartManagementController parts,
        DurabilityController durability,
        QuickRepairController quickRepair,
        SponsorshipController sponsorships,
        CrewModel crew,
        HeatManager heat,
        ZapManager zaps,
        RaceEntryGate raceEntry,
        MessageQueueManager messages,
        IPurchaseResultFactory purchaseResults,
        GeneralAudioManager audio,
        InventoryManager inventory,
        IThreadingUtil threading
    )
    {
        this.model = model;
        this.durability = durability;
        this.quickRepair = quickRepair;
        this.raceEntry = raceEntry;
        this.messages = messages;
        this.purchaseResults = purchaseResults;
        this.audio = audio;

        parts.PartUpgraded += OnPartUpgraded;
        parts.PartSwapped += OnPartSwapped;
        quickRepair.QuickRepairPerformed += (_, _) => UpdateStats();
        durability.DurabilityChanged += UpdateStats;
        sponsorships.SponsorshipsChanged += UpdateStats;
        crew.CrewChanged += UpdateStats;
        heat.HeatChanged += _ => UpdateStats();
        zaps.ZapHistoryChanged += UpdateStats;

        // Whatever takes the car may go on to take its parts, which a new car would share.
        inventory.Spent += (id, _) =>
        {
            if (id == VehicleSelection.VehicleBody!.ID)
                threading.RunLater(ReplaceLostCar);
        };
    }

    /// <summary>A part was upgraded, fitted, taken out or repaired.</summary>
    public event Action<VehiclePartInstanceData>? PartUpdated;

    public event Action? StatsUpdated;

    public event Action<VehicleBody>? VehicleBodyChanged;

    public event Action<VehicleLoadout>? LoadoutChanged;

    public VehicleSelectionData VehicleSelection => model.VehicleSelection;

    /// <inheritdoc cref="GarageModel.StatsContext"/>
    public EvaluatorVariables? StatsContext => model.StatsContext;

    /// <summary>The stats as they would be with the part given to <see cref="PreviewPart"/>.</summary>
    public EvaluatorVariables? PreviewStatsContext => model.PreviewStatsContext;

    /// <summary>The rarest first, then by name.</summary>
    public static IOrderedEnumerable<VehiclePartInstanceData> OrderPartsForDisplay(IEnumerable<VehiclePartInstanceData> parts) =>
        parts
            .OrderByDescending(static owned => owned.Part.Rarity?.BaseRepairRate)
            .ThenBy(static owned => owned.Part.Name, StringComparer.OrdinalIgnoreCase);

    public List<VehiclePartInstanceData> GetSelectedParts() => model.GetSelectedParts();

    public VehicleInstanceData GetSelectedVehicleData() => model.GetSelectedVehicle();

    public VehicleInstanceData? GetOwnedVehicleData(VehicleBody body) => model.GetOwnedVehicle(body);

    public VehicleInstanceSnapshot GetSelectedVehicleSnapshot() => durability.GetCurrentSnapshotForVehicle(GetSelectedVehicleData());

    public VehicleInstanceSnapshot? GetOwnedVehicleSnapshot(VehicleBody body) =>
        GetOwnedVehicleData(body) is { } car ? durability.GetCurrentSnapshotForVehicle(car) : null;

    /// <summary>The owned cars in display order.</summary>
    public List<VehiclePartInstanceData> GetOwnedVehicleBodyParts() => [.. OrderPartsForDisplay(model.GetOwnedVehicleBodyParts())];

    public void UpdateStats() => UpdateStats(changedParts: []);

    /// <summary>For screens that are about to show the stats.</summary>
    public void UpdateStatsForDisplay() => UpdateStats();

    /// <param name="part">Null ends the preview.</param>
    public void PreviewPart(VehiclePartInstanceData? part)
    {
        if (part == model.PreviewPart)
            return;

        model.PreviewPart = part;
        UpdateStats();
    }

    public void SwitchToLoadout(int index)
    {
        model.SwitchToLoadout(index);
        model.UpdateStats(durability.GetCurrentSnapshotForVehicle);
        var loadout = model.GetCurrentLoadout();
        LoadoutChanged?.Invoke(loadout);
        VehicleBodyChanged?.Invoke(loadout.VehicleBody);
        StatsUpdated?.Invoke();
    }

    /// <summary>
    /// Selects another car if the selected one is no longer owned, which only the developer console brings about. A player without any
    /// gets the starter car back.
    /// </summary>
    public void ReplaceLostCar()
    {
        if (GetOwnedVehicleData(VehicleSelection.VehicleBody!) is null)
            SwitchToLoadout(0);
    }

    /// <summary>Changes the car. Each car keeps its own loadout, which is created on first use.</summary>
    /// <returns>False when the part is no car, or is the selected one.</returns>
    public bool SwitchToLoadoutWithVehicleBody(VehiclePart part)
    {
        if (part is not VehicleBody body || body == VehicleSelection.VehicleBody)
            return false;

        var index = model.GetAllLoadouts().ToList().FindIndex(loadout => loadout.VehicleBody == body);
        SwitchToLoadout(index >= 0 ? index : model.CreateLoadoutForBody(body));
        return true;
    }

    /// <inheritdoc cref="RaceEntryGate.IsTooDamaged"/>
    public bool CheckForDurability() => raceEntry.IsTooDamaged;

    /// <inheritdoc cref="RaceEntryGate.GetEntryFee"/>
    public List<ISpendable> GetEntryFee(RaceEvent? raceEvent) => raceEntry.GetEntryFee(raceEvent);

    public bool CanAffordEntryFee(RaceEvent? raceEvent) => raceEntry.CanAffordEntryFee(raceEvent);

    /// <inheritdoc cref="RaceEntryGate.EnterAsync"/>
    public Task<bool> EnterRaceEventAsync(RaceEvent raceEvent) => raceEntry.EnterAsync(raceEvent);

    /// <summary>Spends a wrench on the selected car, or tells the player why not.</summary>
    public bool TryQuickRepair()
    {
        var car = GetSelectedVehicleData();
        if (!quickRepair.CanQuickRepair(car))
        {
            messages.GameMessages.QueueAlert("No repair needed!");
            return false;
        }

        if (!quickRepair.CanAffordQuickRepair)
        {
            purchaseResults.CreateFailurePurchaseResult(quickRepair.QuickRepairCost, null).HandlePurchaseResult();
            return false;
        }

        audio.PlayNormalButtonClick();
        return quickRepair.TryQuickRepair(car, RepairSource);
    }

    /// <summary>Repairs every owned car, for the developer console.</summary>
    public void RepairAllParts()
    {
        durability.RepairAllVehiclesToMax();
        Announce(GetSelectedParts());
    }

    /// <summary>Reports to analytics on the first call only.</summary>
    public void TryMarkAppSuccessfullyLaunched()
    {
        if (!hasLoggedLaunch)
            AnalyticsStartupEvents.AppSuccessfullyLaunched();
        hasLoggedLaunch = true;
    }

    /// <inheritdoc cref="TryMarkAppSuccessfullyLaunched"/>
    public void TryMarkFirstCarLoadedAnalyticsLogged(string carBodyID)
    {
        if (!hasLoggedFirstCar)
            AnalyticsStartupEvents.FirstCarLoaded(carBodyID);
        hasLoggedFirstCar = true;
    }

    private void OnPartUpgraded(VehiclePartInstanceData part, PartStatsUpgradeTransition transition)
    {
        durability.ResetPassiveRepairRateCache();
        UpdateStats([part]);
    }

    private void OnPartSwapped(VehiclePartInstanceData? oldPart, VehiclePartInstanceData newPart)
    {
        if (newPart.Part is VehicleBody)
            SwitchToLoadoutWithVehicleBody(newPart.Part);
        else
            UpdateStats(oldPart is null ? [newPart] : [oldPart, newPart]);
    }

    private void UpdateStats(IEnumerable<VehiclePartInstanceData> changedParts)
    {
        model.UpdateStats(durability.GetCurrentSnapshotForVehicle);
        Announce(changedParts);
    }

    private void Announce(IEnumerable<VehiclePartInstanceData> changedParts)
    {
        foreach (var part in changedParts)
            PartUpdated?.Invoke(part);
        StatsUpdated?.Invoke();
    }
}
