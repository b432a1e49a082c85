/*
 * Raises the player's heat by the stored amount when applied, and draws small amounts as a row of
 * flames.
 */
using Engine.Json;
using Lattix.Saving;

namespace PDLX.Rewards.Entries;

/// <summary>Points of heat.</summary>
public sealed class RewardEntryHeat(int amount) : RewardEntry(amount)
{
    internal const string DictionaryKey = "heat";

    private const string Flame = "🔥";
    private const int MostFlamesInARow = 4;

    public override string Key => $"{KeyPrefix}Heat";

    /// <summary>
    /// The cast throws for any context but the game's own, which alone offers HeatManager.
    /// </summary>
    public override void Apply(RewardDataContext context, string? source) =>
        ((PDLXRewardDataContext)context).HeatManager.IncrementHeat(Amount);

    public override string GetDisplayString(RewardDataContext? context, bool includeQuantity)
    {
        if (!includeQuantity)
            return Flame;

        // An amount of 4 gives four flames, 5 gives one flame followed by "5", and 0 gives an
        // empty string.
        return Amount > MostFlamesInARow ? $"{Flame}{Amount}" : string.Concat(Enumerable.Repeat(Flame, Amount));
    }

    public override void AddToDictionary(JsonMap dictionary) => dictionary[DictionaryKey] = Amount;

    public override RewardEntry Combine(RewardEntry other) => new RewardEntryHeat(SumWith(other));

    public override ContentStatus GetContentStatus(RewardDataContext context) => ContentStatus.ContainsContents;
}
