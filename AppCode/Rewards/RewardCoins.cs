/*
 * Works out which coins a reward sends flying and passes them to FlyingCoinService, which holds
 * the queue. Prepare and PreparePerEntry queue flights, Cancel withdraws them and the
 * DispenseAsync methods fly them. Entries that IsDeferredCoinEntry picks out are skipped at first
 * and queued later by PrepareDeferred. The dialogs in between mark parts as seen, so the caller
 * must take GetUnseenPartIds before them and pass that set in; a set taken afterwards would lack
 * those parts.
 */
using Lattix.Saving;
using PDLX.Crates;
using PDLX.FlyingCoins;
using PDLX.GameData;
using PDLX.SaveData;

namespace PDLX.Rewards;

/// <summary>
/// Queues and flies the coins of rewards. Those of new parts and of restoration projects are deferred: they fly after the dialogs
/// that announce them.
/// </summary>
public sealed class RewardCoins(FlyingCoinService coins, PDLXRewardDataContext context, GameDataManager garage)
{
    /// <summary>The IDs of the owned parts that have not been announced yet.</summary>
    public HashSet<string> GetUnseenPartIds() => [.. garage.GetUnseenParts().Select(static part => part.Part.ID)];

    /// <inheritdoc cref="RewardProcessingService.PrepareToDispenseCoinsFromReward"/>
    public void Prepare(RewardData? rewards, SceneObject? source, int overrideAmounts)
    {
        foreach (var (type, sum) in SumByCoinType(WithoutDeferred(rewards)))
        {
            // With entries of 30 and 20 of one type, -1 queues 50, an override of 5 queues 5, and
            // 0 goes on to the withdrawal below.
            var amount = overrideAmounts >= 0 ? overrideAmounts : sum;
            if (amount > 0)
            {
                // Temporary marks a component that was added here, so that the withdrawal below
                // can tell it from one that belongs to the object.
                source?.AddComponent(new FlyingCoinSourceComponent { CoinType = type, Temporary = true });
                coins.PrepareToDispenseCoins(type, amount);
                continue;
            }

            if (
                source?.GetComponents<FlyingCoinSourceComponent>().FirstOrDefault(own => own.CoinType == type) is { Temporary: true } unused
            )
                unused.Destroy();
            coins.CancelDispenseCoins(type, amount);
        }
    }

    /// <inheritdoc cref="RewardProcessingService.CancelPreparedCoins"/>
    public void Cancel(RewardData? rewards)
    {
        foreach (var (type, sum) in SumByCoinType(WithoutDeferred(rewards)))
            coins.CancelDispenseCoins(type, sum);
    }

    /// <inheritdoc cref="RewardProcessingService.PrepareToDispenseCoinsPerRewardEntry"/>
    public void PreparePerEntry(RewardData? rewards)
    {
        // Entries are not summed: 10 and 15 of one type queue two flights, where Prepare would
        // queue one of 25.
        foreach (var entry in WithoutDeferred(rewards))
        {
            if (entry.ToFlyingCoinType(context) is not { } type)
                continue;

            if (entry.Amount < 0)
                coins.CancelDispenseCoins(type, -entry.Amount);
            else
                coins.PrepareToDispenseCoins(type, entry.Amount);
        }
    }

    /// <param name="unseenPartIds">As they were before the dialogs.</param>
    public void PrepareDeferred(RewardData rewards, IReadOnlySet<string> unseenPartIds)
    {
        foreach (var (type, sum) in SumByCoinType(rewards.Where(entry => IsDeferredCoinEntry(entry, unseenPartIds))))
        {
            if (sum > 0)
                coins.PrepareToDispenseCoins(type, sum);
        }
    }

    /// <inheritdoc cref="RewardProcessingService.DispensePreparedCoinsFromRewardAsync"/>
    public Task DispenseAsync(RewardData? rewards) =>
        rewards?.Any(entry => entry.ToFlyingCoinType(context) is not null) == true ? coins.DispenseAllCoinsAsync() : Task.CompletedTask;

    /// <inheritdoc cref="RewardProcessingService.DispenseCoinsForCrateSlotResultAsync"/>
    public Task DispenseAsync(CrateSlotResult? slot) =>
        slot is not null
        && !IsDeferredCoinEntry(slot.RewardEntry, GetUnseenPartIds())
        && slot.RewardEntry.ToFlyingCoinType(context) is { } type
            ? coins.DispenseCoinsOfTypeAsync(type, suppressRotation: true)
            : Task.CompletedTask;

    /// <summary>
    /// An ordinary part is deferred only while it is unseen, a ProjectPart always.
    /// </summary>
    private bool IsDeferredCoinEntry(RewardEntry entry, IReadOnlySet<string> unseenPartIds) =>
        entry is RewardEntryInventory { ItemID: var id }
        && (unseenPartIds.Contains(id) || context.AppConfiguration.Inventory.Get(id) is ProjectPart);

    private IEnumerable<RewardEntry> WithoutDeferred(RewardData? rewards)
    {
        // Taken once, so that all entries are judged by the same set.
        var unseen = GetUnseenPartIds();
        return (rewards ?? []).Where(entry => !IsDeferredCoinEntry(entry, unseen));
    }

    /// <summary>
    /// Entries without a coin type drop out. Amounts of 30 and -10 of one type give 20.
    /// </summary>
    private IEnumerable<(IFlyingCoinType Type, int Sum)> SumByCoinType(IEnumerable<RewardEntry> entries) =>
        from entry in entries
        let type = entry.ToFlyingCoinType(context)
        where type is not null
        group entry.Amount by type into amounts
        select (amounts.Key, amounts.Sum());
}
