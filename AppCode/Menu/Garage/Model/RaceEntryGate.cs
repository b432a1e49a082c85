using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Saving;
using PDLX.RaceEvents;

namespace PDLX.Menu.Garage.Model;

/// <summary>The checks before a race, with their dialogs, and the entry fee.</summary>
public sealed class RaceEntryGate(
    GarageModel garage,
    DurabilityController durability,
    CurrencyManager currencies,
    SpendingService spending,
    IPurchaseResultFactory purchaseResults,
    MessageQueueManager messages
)
{
    private const string FeeSource = "Race Event";

    /// <summary>The selected car has less than one point of durability.</summary>
    public bool IsTooDamaged => durability.GetCurrentDurabilityForVehicle(garage.GetSelectedVehicle()) < 1;

    /// <summary>Empty for a free race.</summary>
    public List<ISpendable> GetEntryFee(RaceEvent? raceEvent) =>
        raceEvent?.EntryFee is { Amount: > 0 } fee ? [currencies.GetSpendable(fee, FeeSource)] : [];

    public bool CanAffordEntryFee(RaceEvent? raceEvent) => spending.CanAfford(GetEntryFee(raceEvent));

    /// <returns>True when the race may start; the fee has then been paid.</returns>
    public async Task<bool> EnterAsync(RaceEvent raceEvent)
    {
        if (FindCarProblem() is { } problem)
        {
            await messages.GameMessages!.QueueAlertAsync(problem);
            return false;
        }

        var fee = GetEntryFee(raceEvent);
        if (spending.GetUnaffordableAmounts(fee).FirstOrDefault() is not { } shortage)
            return spending.Spend(fee);

        purchaseResults.CreateFailurePurchaseResult([shortage], null).HandlePurchaseResult();
        return false;
    }

    private string? FindCarProblem()
    {
        if (garage.CheckForMissingParts() is [_, ..] missing)
            return $"{(missing.Count == 1 ? "Part is" : "Parts are")} missing:\n{string.Join('\n', missing.Select(static type => $" • {type.DisplayName}"))}";

        return IsTooDamaged ? $"{garage.GetSelectedVehicle().Vehicle.Name} is too damaged." : null;
    }
}
