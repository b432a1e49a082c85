/*
 * Adds its amount to the season's progress through MissionsController when applied, and is written
 * under the key by which PDLXRewardDataParser reads it back.
 */
using Engine.Json;
using Lattix.Saving;

namespace PDLX.Rewards.Entries;

/// <summary>Points of progress in the mission season.</summary>
public sealed class RewardEntrySeasonProgress(int amount) : RewardEntry(amount)
{
    internal const string DictionaryKey = "seasonProgress";

    public override string Key => $"{KeyPrefix}SeasonProgress";

    /// <summary>
    /// Needs the game's own context, as the cast throws for any other.
    /// </summary>
    public override void Apply(RewardDataContext context, string? source) =>
        ((PDLXRewardDataContext)context).MissionsController.AddSeasonProgress(Amount);

    public override string GetDisplayString(RewardDataContext? context, bool includeQuantity) => includeQuantity ? $"🏷{Amount}" : "🏷";

    public override void AddToDictionary(JsonMap dictionary) => dictionary[DictionaryKey] = Amount;

    /// <summary>
    /// Merging 3 and 4 points makes a new entry of 7 and leaves this one unchanged.
    /// </summary>
    public override RewardEntry Combine(RewardEntry other) => new RewardEntrySeasonProgress(SumWith(other));

    public override ContentStatus GetContentStatus(RewardDataContext context) => ContentStatus.ContainsContents;
}
