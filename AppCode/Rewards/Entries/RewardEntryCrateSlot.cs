/*
 * Grants crates by putting them into slots one at a time, and converts the reward to and from its
 * stored form. Apply needs a PDLXRewardDataContext, whose slot model accepts or refuses a crate
 * and whose crate service moves the loop on. AddToDictionary writes either a bare ID or a map, and
 * Read turns both back into an entry. GetContentStatus tells beforehand whether the crate exists
 * and a slot is free.
 */
using Engine.Json;
using Lattix.Kelvra.TimedUnlockables;
using Lattix.Saving;
using Lattix.Util.Collections;
using PDLX.Analytics;
using PDLX.Crates;

namespace PDLX.Rewards.Entries;

/// <summary>Crates that go straight into free crate slots. Those that find none are lost.</summary>
/// <param name="advanceCrateLoop">It is the crate loop's next crate, so the loop moves on once it has a slot.</param>
/// <param name="index">Its position in the crate loop.</param>
public sealed class RewardEntryCrateSlot(string? crateID, int amount = 1, bool advanceCrateLoop = false, int? index = null)
    : RewardEntry(amount)
{
    internal const string DictionaryKey = "crateSlot";

    /// <summary>
    /// AddToDictionary and Read share these keys, so changing one loses that value from data
    /// already written.
    /// </summary>
    private const string IDKey = "id";
    private const string AmountKey = "amt";
    private const string LoopKey = "advanceCrateLoop";
    private const string IndexKey = "index";

    public string? CrateID => crateID;

    public bool AdvanceCrateLoop => advanceCrateLoop;

    /// <summary>
    /// A looping crate at index 3 passes LoopingCrate.Index3 to KeyOf, a plain one without an index
    /// CrateSlot.
    /// </summary>
    public override string Key =>
        KeyOf((advanceCrateLoop ? "LoopingCrate" : "CrateSlot") + (index is null ? "" : $".Index{index}"), crateID);

    public override void Apply(RewardDataContext context, string? source)
    {
        if (context is not PDLXRewardDataContext game)
        {
            Log.E("RewardEntryCrateSlot requires PDLXRewardDataContext");
            return;
        }

        for (var crate = 0; crate < Amount; crate++)
        {
            // The first refusal ends the loop and keeps what was slotted. With an amount of 3 and
            // one free slot, the first crate goes in, the second is refused and the third is not
            // tried.
            if (game.CrateSlotModel.TrySlotCrate(crateID) is var error and not TimedUnlockSlotError.None)
            {
                LogRefusal(error);
                return;
            }

            AnalyticsCrateEvents.CrateSlotted(crateID!, source);
            if (advanceCrateLoop)
                game.CrateService.AdvanceCrateLoop();
        }
    }

    public override string? GetDisplayString(RewardDataContext? context, bool includeQuantity)
    {
        // Falls back to the ID if the crate cannot be found, as with a null context.
        var name = FindCrate(context)?.Name ?? crateID;
        if (string.IsNullOrEmpty(name))
            return null;

        return includeQuantity && Amount > 1 ? $"{name} x{Amount}" : name;
    }

    public override void AddToDictionary(JsonMap dictionary)
    {
        var details = new JsonMap
        {
            [IDKey] = crateID,
            [AmountKey] = Amount,
            [LoopKey] = advanceCrateLoop,
        };
        if (index is not null)
            details[IndexKey] = index;
        // A single crate outside the loop is stored as its bare ID, which Read takes as an amount
        // of 1; the rest need the map.
        AddToList(dictionary, DictionaryKey, Amount == 1 && !advanceCrateLoop ? crateID : details);
    }

    /// <summary>Each crate of the loop stays an entry of its own.</summary>
    public override bool CanCombine(RewardEntry other) => !advanceCrateLoop && base.CanCombine(other);

    /// <summary>
    /// Call this after CanCombine, which rules out loop crates: the sum is built without the loop
    /// flag.
    /// </summary>
    public override RewardEntry Combine(RewardEntry other) => new RewardEntryCrateSlot(crateID, SumWith(other));

    public override ContentStatus GetContentStatus(RewardDataContext context)
    {
        if (context is not PDLXRewardDataContext game || FindCrate(context) is null)
            return ContentStatus.DoesNotExist;

        // One free slot is enough, even for a larger amount.
        return Amount > 0 && game.CrateSlotModel.HasEmptySlots() ? ContentStatus.ContainsContents : ContentStatus.DoesNotContainContents;
    }

    /// <summary>Reads one element as <see cref="AddToDictionary"/> writes it; null for anything else.</summary>
    internal static RewardEntryCrateSlot? Read(object? element) =>
        element switch
        {
            string id => new RewardEntryCrateSlot(id),
            IDictionary<string, object?> map when map.GetStringValue(IDKey) is { } id && map.Get(AmountKey, 1) is var count and > 0 =>
                new RewardEntryCrateSlot(id, count, map.Get<bool>(LoopKey), map.ContainsKey(IndexKey) ? map.Get<int>(IndexKey) : null),
            _ => null,
        };

    private Crate? FindCrate(RewardDataContext? context) =>
        crateID is null ? null : context?.AppConfiguration.Inventory.Get(crateID) as Crate;

    private void LogRefusal(TimedUnlockSlotError error)
    {
        if (error == TimedUnlockSlotError.AllSlotsFull)
            Log.D("All crate slots are full. Skipping additional crates.");
        else
            Log.W($"Failed to add crate {crateID} to slot: {error}");
    }
}
