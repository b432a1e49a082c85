using Engine.Json;
using Lattix.Util.Collections;

namespace Lattix.Saving;

/// <summary>Reads rewards out of saves. Old ones hold a list of entries, each with the members of its class.</summary>
internal static class StoredReward
{
    private const string EntriesKey = "Entries";

    /// <summary>Null for anything but a map.</summary>
    /// <param name="allowSpending">Also reads negative numbers of items, which only transactions hold.</param>
    public static RewardData? Read(object? stored, bool allowSpending = false)
    {
        var map = stored as JsonMap;
        if (map is null || !map.ContainsKey(EntriesKey))
            return RewardDataParser.Instance.ConstructFromDictionary(map, allowSpending: allowSpending);

        var reward = new RewardData();
        foreach (var entry in map.GetList(EntriesKey)!.OfType<JsonMap>())
            reward.Add(ReadEntry(entry, entry.Get<int>("Amount")), allowNegative: true);
        return reward;
    }

    /// <summary>The members tell the class. Null for one that no longer exists.</summary>
    private static RewardEntry? ReadEntry(JsonMap entry, int amount) =>
        entry switch
        {
            _ when entry.ContainsKey("Type") && amount > 0 => entry.Get<CurrencyType>("Type").ToRewardEntry(amount),
            _ when entry.ContainsKey("Type") => RewardEntryCurrency.Spend(entry.Get<CurrencyType>("Type"), -amount),
            _ when entry.Get<bool>("Generic") => new RewardEntryGenericInventory(entry.GetStringValue("ItemID"), amount),
            _ when entry.ContainsKey("ItemID") => new RewardEntryInventory(entry.GetStringValue("ItemID"), amount, allowNegative: true),
            _ when entry.GetStringValue("ExpirableItemID") is { } item => new RewardEntryExpirable(item),
            _ when entry.ContainsKey("AmountPerDay") => new RewardEntryTrustFund(
                entry.Get<CurrencyType>("Currency"),
                amount,
                entry.Get<int>("AmountPerDay"),
                entry.Get<int>("Withdrawn"),
                entry.GetDateTime("LastDateWithdrawn", default, default)
            ),
            _ when entry.GetStringValue("ID") is { } prize => new RewardEntryRealItem(
                prize,
                entry.GetStringValue("Name", "")!,
                entry.GetStringValue("VerificationCode", "")!
            ),
            _ => null,
        };
}
