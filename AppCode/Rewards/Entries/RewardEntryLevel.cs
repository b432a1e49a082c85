/*
 * Raises the driver level by one when applied; the amount is fixed at 1 by the constructor.
 */
using Engine.Json;
using Lattix.Saving;

namespace PDLX.Rewards.Entries;

/// <summary>One driver level. A reward never holds more than one.</summary>
public sealed class RewardEntryLevel() : RewardEntry(1)
{
    internal const string DictionaryKey = "driverLevelUp";

    public override string Key => $"{KeyPrefix}Level";

    public override void Apply(RewardDataContext context, string? source) => ((PDLXRewardDataContext)context).PlayerManager.LevelUp();

    public override string GetDisplayString(RewardDataContext? context, bool includeQuantity) => "Driver Level Up";

    /// <summary>
    /// PDLXRewardDataParser checks only that the key is there, so the number is not read back.
    /// </summary>
    public override void AddToDictionary(JsonMap dictionary) => dictionary[DictionaryKey] = 1;

    /// <summary>
    /// Two of these merge into one: the other entry is dropped, not added.
    /// </summary>
    public override RewardEntry Combine(RewardEntry other) => this;

    public override ContentStatus GetContentStatus(RewardDataContext context) => ContentStatus.ContainsContents;
}
