/*
 * Gives one purchase of an expirable item, named by its id, through the context's
 * ExpirablesManager. Apply passes on the id and not the amount, so an entry multiplied by Times
 * still makes one purchase.
 */
using Engine.Json;

namespace Lattix.Saving;

/// <summary>One purchase of an item's time.</summary>
public sealed class RewardEntryExpirable(string expirableItem) : RewardEntry(1)
{
    public string ExpirableItemID { get; } = expirableItem;

    public override string Key => KeyOf("Expirable", ExpirableItemID);

    public override void Apply(RewardDataContext context, string? source) => context.Expirables.PurchaseInGame(ExpirableItemID);

    /// <summary>
    /// Null without a context or when the configuration lacks the id; includeQuantity changes
    /// nothing, as there is no amount to show.
    /// </summary>
    public override string? GetDisplayString(RewardDataContext? context, bool includeQuantity) =>
        context?.AppConfiguration.Expirables.Get(ExpirableItemID)?.Name;

    public override void AddToDictionary(JsonMap dictionary) => AddToList(dictionary, RewardDataParser.ExpirableKey, ExpirableItemID);

    /// <summary>A reward never holds more than one purchase of an item.</summary>
    public override RewardEntry? Combine(RewardEntry other) => this;

    public override ContentStatus GetContentStatus(RewardDataContext context) =>
        context.AppConfiguration.Expirables.Get(ExpirableItemID) is null ? ContentStatus.DoesNotExist : ContentStatus.ContainsContents;
}
