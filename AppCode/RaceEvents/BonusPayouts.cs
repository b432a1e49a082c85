/*
 * Scans the evaluator variables for names under the payout prefix and adds one reward for each
 * usable value to the RewardData that the caller passes in. AddTo filters names and values, then
 * Add picks the reward type from the rest of the name. Names it can't resolve are logged and
 * skipped, so one bad name doesn't stop the others.
 */
using Lattix.Saving;
using Lattix.Util.VKS;

namespace PDLX.RaceEvents;

/// <summary>
/// Turns the payout variables that abilities define into rewards. "PlayModeBonusPayout." is followed by "Currency." and a currency's
/// name, by "Inventory." and an item's ID, or by a reward key.
/// </summary>
public static class BonusPayouts
{
    private const string PayoutPrefix = "PlayModeBonusPayout.";
    private const string CurrencyPrefix = "Currency.";
    private const string InventoryPrefix = "Inventory.";

    public static void AddTo(RewardData rewards, EvaluatorVariables context)
    {
        var names = context
            .Select(static variable => variable.Key)
            .Where(static name => name.StartsWith(PayoutPrefix, StringComparison.Ordinal));
        foreach (var name in names.ToArray())
        {
            // NaN fails the comparison, and infinity fails IsFinite. The cast drops the fraction,
            // so 12.9 pays 12 and 0.4 adds an amount of 0.
            if (context[name] is >= 0.0 and var value && double.IsFinite(value))
                Add(rewards, name[PayoutPrefix.Length..], (int)value);
        }
    }

    private static void Add(RewardData rewards, string kind, int amount)
    {
        if (kind.StartsWith(CurrencyPrefix, StringComparison.Ordinal))
        {
            // TryParse also accepts bare numbers, so IsDefined is needed to reject a number that
            // no currency has.
            if (Enum.TryParse<CurrencyType>(kind[CurrencyPrefix.Length..], ignoreCase: true, out var currency) && Enum.IsDefined(currency))
                rewards.AddCurrency(currency, amount);
            else
                Log.E($"Unknown currency type {kind}");
        }
        else if (kind.StartsWith(InventoryPrefix, StringComparison.Ordinal))
        {
            rewards.AddInventory(kind[InventoryPrefix.Length..], amount);
        }
        else if (RewardDataParser.Instance.CreateDefault(kind) is { } entry)
        {
            rewards.Add(entry.Clone(amount));
        }
        else
        {
            Log.E($"Unknown award type {kind}");
        }
    }
}
