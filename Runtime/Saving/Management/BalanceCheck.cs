using Lattix.Saving.DataStorage;

namespace Lattix.Saving.Management;

/// <summary>The test by which a cloud service may refuse an upload: each balance must be the cloud's plus the reported changes.</summary>
internal static class BalanceCheck
{
    public static bool Passes(InventoryData local, InventoryData remote, IReadOnlyDictionary<string, (int Earned, int Spent)> delta)
    {
        foreach (var id in delta.Keys.Union(local.TrackedIDs).Union(remote.TrackedIDs))
        {
            var (earned, spent) = delta.GetValueOrDefault(id);
            var posted = Balance(local, id);
            var expected = Balance(remote, id) + earned - spent;
            if (posted == expected)
                continue;

            SaveLog.Write(
                $"Predicting server discard for '{id}': posted={posted} != expected={expected} (remote.balance + delta.earned - delta.spent)."
            );
            return false;
        }

        return true;
    }

    private static long Balance(InventoryData inventory, string id) => (long)inventory.GetTotalEarned(id) - inventory.GetSpent(id);
}
