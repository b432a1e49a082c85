/*
 * Rolls a silver or gold crate and keeps the choice and the next claim time as JSON in the save
 * entry. PickItem writes the first metadata, ResolveItem rebuilds the item from it, and Purchased
 * moves the time forward. A purchase starts in WillPurchase, where ClaimAsync may swap the crate
 * for its upgrade after a video and then hands the result to the callback. The class does not
 * enforce the wait itself; SetNextAvailableTime only supplies the variable that the crates'
 * formulas read.
 */
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Saving.Serialization;
using Lattix.Util.Time;
using Lattix.Util.VKS;
using PDLX.Analytics;

namespace PDLX.Menu.Shop;

/// <summary>Offers a free crate, which becomes available again some hours after it was claimed.</summary>
public sealed class ShopFreeCrateOffer : ShopOffer
{
    public const string SilverID = "silver";
    public const string GoldID = "gold";

    /// <summary>The variable with which the crates' formulas read when the next one is available, in seconds since 1970.</summary>
    public const string NextAvailableTimeVariable = "NextAvailableTime";

    private const string AdPoint = "Crate_Upgrade";

    // The roll picks the silver or the gold crate by weight. A rewarded video upgrades either.

    public StoreItem? SilverCrate { get; set; }

    public ShopItemDisplay? SilverDisplay { get; set; }

    /// <summary>A missing weight counts as 1.</summary>
    public SerializableExpression? SilverWeight { get; set; }

    public StoreItem? UpgradedSilverCrate { get; set; }

    public StoreItem? GoldCrate { get; set; }

    public ShopItemDisplay? GoldDisplay { get; set; }

    /// <inheritdoc cref="SilverWeight"/>
    public SerializableExpression? GoldWeight { get; set; }

    public StoreItem? UpgradedGoldCrate { get; set; }

    public int RefreshHours { get; set; } = 4;

    public override string SoldOutMessage => "Come back later for more.";

    /// <summary>Reads when the crate of a save entry can be claimed; false when the entry has no readable metadata.</summary>
    public static bool TryGetNextAvailable(ShopItemSaveEntry entry, out DateTime nextAvailable)
    {
        var metadata = Decode(entry);
        nextAvailable = metadata?.NextAvailableTime ?? default;
        return metadata is not null;
    }

    public override bool CanSelect(EvaluatorVariables variables) => (SilverCrate ?? GoldCrate) is not null && base.CanSelect(variables);

    public override (ShopItem Item, ShopItemSaveEntry Entry)? PickItem(ShopOfferContext context)
    {
        var silver = GetWeight(SilverCrate, SilverWeight, context);
        var total = silver + GetWeight(GoldCrate, GoldWeight, context);
        // The negated comparison also rejects a total of NaN, which a formula could yield and
        // Math.Max would pass on.
        if (!(total > 0f))
            return null;

        // With weights of 3 for silver and 1 for gold the total is 4: a draw of 0.5 gives 2, which
        // is below 3, so silver wins, while 0.8 gives 3.2 and gold wins. The draw stays below 1
        // and the comparison is strict, so a crate of weight 0 is not picked.
        var metadata = new Metadata { ID = silver > context.Rng.NextSingle() * total ? SilverID : GoldID };
        var entry = new ShopItemSaveEntry
        {
            Kind = ShopItemSaveKind.FreeCrate,
            OfferID = ID,
            Metadata = ReflectionSerializer.SerializeToJSON(metadata),
        };
        return CreateItem(metadata, context) is { } item ? (item, entry) : null;
    }

    public override ShopItem? ResolveItem(ShopOfferContext context, ShopItemSaveEntry entry) =>
        Decode(entry) is { ID.Length: > 0 } metadata ? CreateItem(metadata, context) : null;

    public override void PopulatePurchaseVariables(EvaluatorVariables variables, ShopItemSaveEntry? entry) =>
        SetNextAvailableTime(variables, entry is null ? null : Decode(entry));

    public override void Purchased(ShopItemSaveEntry entry, ShopOfferContext context)
    {
        var metadata = Decode(entry) ?? new Metadata();
        // Counted from the context's time, not from the previous date: with 4 hours, a claim at
        // 10:00 opens again at 14:00. The rolled crate's ID stays in the metadata.
        metadata.NextAvailableTime = context.Now.AddHours(RefreshHours);
        entry.Metadata = ReflectionSerializer.SerializeToJSON(metadata);
    }

    public override void WillPurchase(StoreItem storeItem, ShopOfferContext context, Action<StoreItem?> purchase) =>
        AsyncUtil.FireAndForget(ClaimAsync(storeItem, context, purchase));

    /// <summary>Asks whether to watch the video, and asks again after a video that gave no reward.</summary>
    /// <returns>Null when the player cancels.</returns>
    private static async Task<StoreItem?> OfferUpgradeAsync(string? variant, StoreItem crate, StoreItem upgrade, ShopOfferContext context)
    {
        // A round ends in one of four ways: No gives the plain crate, any other answer but Yes
        // gives null, a rewarded video gives the upgrade, and a video without a reward starts the
        // next round.
        while (true)
        {
            AnalyticsStoreEvents.FreeCrateAdPrompt(variant);
            var answer = await context.MessageQueueManager.GameMessages.QueueMessageYesNoCancelAsync(
                "Watch a video to upgrade the crate?",
                "Upgrade?",
                "\ue034Yes",
                "No",
                "❌"
            );
            if (answer.Result != DialogResult.Yes)
            {
                var isDeclined = answer.Result == DialogResult.No;
                AnalyticsStoreEvents.FreeCrateAdResponse(variant, isDeclined ? "no" : "cancel");
                return isDeclined ? crate : null;
            }

            AnalyticsStoreEvents.FreeCrateAdResponse(variant, "yes");
            if (await context.VideoLoader().InitializeAndLoadWithDefaultHandlerAsync(AdPoint))
            {
                Log.D("Rewarded crate rewarded");
                AnalyticsStoreEvents.FreeCrateAdCompleted(variant, upgrade.ID);
                return upgrade;
            }
        }
    }

    /// <summary>
    /// A missing crate weighs 0, so it cannot be drawn. A negative formula result is raised to 0,
    /// so that it cannot distort the other crate's share.
    /// </summary>
    private static float GetWeight(StoreItem? crate, SerializableExpression? weight, ShopOfferContext context)
    {
        if (crate is null)
            return 0f;
        return weight is null or { IsEmpty: true } ? 1f : Math.Max(0f, weight.GetValue<float>(context.Evaluator));
    }

    private static void SetNextAvailableTime(EvaluatorVariables variables, Metadata? metadata) =>
        variables[NextAvailableTimeVariable] = TimeUtil.ToSecondsSince1970(metadata?.NextAvailableTime ?? default);

    /// <summary>
    /// Missing and malformed metadata both give null, which callers treat as no data. Exceptions of
    /// other types still reach the caller.
    /// </summary>
    private static Metadata? Decode(ShopItemSaveEntry entry)
    {
        try
        {
            return string.IsNullOrEmpty(entry.Metadata) ? null : ReflectionDeserializer.DeserializeFromJSON<Metadata>(entry.Metadata);
        }
        catch (Exception failure) when (failure is FormatException or InvalidDataException)
        {
            return null;
        }
    }

    private async Task ClaimAsync(StoreItem crate, ShopOfferContext context, Action<StoreItem?> purchase)
    {
        // A crate that is neither of the two has no upgrade and is claimed without a question.
        var (variant, upgrade) =
            crate == SilverCrate ? (SilverID, UpgradedSilverCrate)
            : crate == GoldCrate ? (GoldID, UpgradedGoldCrate)
            : (null, null);
        StoreItem? chosen = null;
        try
        {
            chosen = upgrade is null ? crate : await OfferUpgradeAsync(variant, crate, upgrade, context);
            if (chosen is not null)
                AnalyticsStoreEvents.FreeCrateClaimed(chosen.ID, upgraded: chosen != crate);
        }
        finally
        {
            // Runs even when the prompt or the video throws. The choice is still null then, which
            // cancels the purchase and lets ShopCheckout accept the item again.
            purchase(chosen);
        }
    }

    private ShopItem? CreateItem(Metadata metadata, ShopOfferContext context)
    {
        // Any ID other than gold selects the silver crate.
        var (crate, display) = metadata.ID == GoldID ? (GoldCrate, GoldDisplay) : (SilverCrate, SilverDisplay);
        // Must come before the base class's CreateItem, which evaluates the crate's hidden and
        // available formulas with this same evaluator.
        SetNextAvailableTime(context.Evaluator, metadata);
        return crate is null ? null : CreateItem(crate, display, context, metadata);
    }

    /// <summary>The metadata of the crate's save entry.</summary>
    [NeverNull]
    public sealed class Metadata : ReflectionSerializable
    {
        public string ID { get; set; } = "";

        /// <summary>The minimum date until the crate is claimed for the first time.</summary>
        public DateTime NextAvailableTime { get; set; }
    }
}
