using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Saving;
using PDLX.Crates;
using PDLX.Crates.Slots;
using PDLX.GameData;
using PDLX.RaceEvents;

namespace PDLX.Menu.Garage.Model;

/// <summary>The checks before a race, with their dialogs, and the entry fee.</summary>
public sealed class RaceEntryGate(
    GarageModel garage,
    DurabilityController durability,
    Lazy<CrateSlotController> crateSlots,
    Lazy<CrateService> crates,
    AppConfiguration configuration,
    CurrencyManager currencies,
    SpendingService spending,
    IPurchaseResultFactory purchaseResults,
    MessageQueueManager messages
)
{
    private const string FeeSource = "Race Event";

    private bool hasWarnedOfFullSlots;

    /// <summary>The selected car has less than one point of durability.</summary>
    public bool IsTooDamaged => durability.GetCurrentDurabilityForVehicle(garage.GetSelectedVehicle()) < 1;

    /// <summary>Empty for a free race.</summary>
    public List<ISpendable> GetEntryFee(RaceEvent? raceEvent) =>
        raceEvent?.EntryFee is { Amount: > 0 } fee ? [currencies.GetSpendable(fee, FeeSource)] : [];

    public bool CanAffordEntryFee(RaceEvent? raceEvent) => spending.CanAfford(GetEntryFee(raceEvent));

    /// <returns>True when the race may start; the fee has then been paid.</returns>
    public async Task<bool> EnterAsync(RaceEvent raceEvent)
    {
        if (!await ConfirmCrateSpaceAsync(raceEvent))
            return false;

        if (FindCarProblem() is { } problem)
        {
            await messages.GameMessages.QueueAlertAsync(problem);
            return false;
        }

        var fee = GetEntryFee(raceEvent);
        if (spending.GetUnaffordableAmounts(fee).FirstOrDefault() is not { } shortage)
            return spending.Spend(fee);

        purchaseResults.CreateFailurePurchaseResult([shortage], null).HandlePurchaseResult();
        return false;
    }

    /// <summary>Asks once per loaded save game whether to race for a crate that there is no slot for.</summary>
    private async Task<bool> ConfirmCrateSpaceAsync(RaceEvent raceEvent)
    {
        if (hasWarnedOfFullSlots || crateSlots.Value.HasEmptySlots() || FindCrateName(raceEvent.Rewards) is not { } crate)
            return true;

        var answer = await messages.GameMessages.QueueMessageAsync(
            $"You won't earn the {crate} from this race.",
            "No space for crates!",
            yes: "Play Anyway",
            no: "Cancel"
        );
        hasWarnedOfFullSlots = true;
        return answer.Result == DialogResult.Yes;
    }

    /// <summary>Null when the rewards hold no crate.</summary>
    private string? FindCrateName(RewardData rewards)
    {
        var token = configuration.CrateLoop.LoopToken;
        var anyCrate = token?.Name ?? "";
        if (token is not null && rewards.GetInventory(token.ID) is not null)
            return anyCrate;

        return crates.Value.GetSlottedCrate(rewards) is { } slotted ? configuration.Inventory.Get(slotted.CrateID)?.Name ?? anyCrate : null;
    }

    private string? FindCarProblem()
    {
        if (garage.CheckForMissingParts() is [_, ..] missing)
            return $"{(missing.Count == 1 ? "Part is" : "Parts are")} missing:\n{string.Join('\n', missing.Select(static type => $" • {type.DisplayName}"))}";

        return IsTooDamaged ? $"{garage.GetSelectedVehicle().Vehicle.Name} is too damaged." : null;
    }
}
