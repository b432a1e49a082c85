/*
 * Turns the shop configuration into the day's items and keeps a matching list of entries in the
 * save. Roll draws section by section and replaces the saved entries and their date; Restore
 * rebuilds the items from those entries without drawing. Items and entries are paired through
 * SavedAs and keep the order of the page.
 */
using Lattix.Util.Collections;
using PDLX.GameData;

namespace PDLX.Menu.Shop;

/// <summary>Rolls the items of a day into the save game, and restores them from it.</summary>
public sealed class ShopStock(AppConfiguration configuration, SaveData.GameData gameData, ShopOfferContextFactory contexts)
{
    /// <summary>
    /// Ends the search when the offers in the pool yield nothing or only repeat items.
    /// </summary>
    private const int AttemptsPerSlot = 50;

    private ShopConfiguration Config => configuration.Shop;

    /// <param name="midnight">The start of the local day.</param>
    public List<ShopItem> Roll(DateTime midnight)
    {
        var context = contexts.Create();
        // ToList runs the random draws once, before the save is changed. Left lazy, the two passes
        // over the picks below would each draw anew, and entries would not match items.
        var picks = Config.ShopItems.SelectMany(section => RollSection(section, context)).ToList();
        gameData.Shop.LastRefreshLocalDate = midnight;
        gameData.Shop.Items.Clear();
        gameData.Shop.Items.AddRange(picks.Select(static pick => pick.Entry));
        return [.. picks.Select(static pick => pick.Item.SavedAs(pick.Entry))];
    }

    /// <summary>Entries that no longer resolve are skipped, and stay in the save.</summary>
    public List<ShopItem> Restore()
    {
        var context = contexts.Create();
        return [.. gameData.Shop.Items.Select(entry => Resolve(entry, context)?.SavedAs(entry)).OfType<ShopItem>()];
    }

    private static IEnumerable<(ShopItem Item, ShopItemSaveEntry Entry)> RollSection(
        ShopConfiguration.ShopItemList section,
        ShopOfferContext context
    )
    {
        if (section.Header is { } header)
            yield return (new ShopItem { Header = header }, new ShopItemSaveEntry { Kind = ShopItemSaveKind.Header, HeaderID = header.ID });
        if (section.Offers.Count == 0)
            yield break;

        // Selectable returns a new list, so adding the final slot's offers below doesn't alter the
        // configuration.
        var pool = Selectable(section.Offers, context);
        // Below 1, each selectable offer gets its turn once in configured order, without weights
        // or a check for duplicates, and the slot loop doesn't run.
        if (section.NumberToChoose < 1)
        {
            foreach (var offer in pool)
            {
                if (offer.PickItem(context) is { } pick)
                    yield return pick;
            }
        }

        HashSet<string> usedItemIds = [];
        for (var slot = 1; slot <= section.NumberToChoose; slot++)
        {
            // With NumberToChoose at 3, slots 1 and 2 draw from Offers alone, and slot 3 from
            // Offers and FinalSlotOffers together.
            if (slot == section.NumberToChoose)
                pool.AddRange(Selectable(section.FinalSlotOffers, context));
            if (pool.Count == 0)
                yield break;
            if (FillSlot(pool, usedItemIds, context) is { } pick)
                yield return pick;
        }
    }

    private static List<ShopOffer> Selectable(List<ShopOffer> offers, ShopOfferContext context) =>
        offers.FindAll(offer => offer is not null && offer.CanSelect(context.Evaluator));

    private static (ShopItem Item, ShopItemSaveEntry Entry)? FillSlot(
        List<ShopOffer> pool,
        HashSet<string> usedItemIds,
        ShopOfferContext context
    )
    {
        for (var attempt = 0; attempt < AttemptsPerSlot; attempt++)
        {
            var drawn = pool.RandomElementWeighted(offer => offer.GetWeight(context.Evaluator), context.Rng);
            // Add returns false for an item ID already used in this section, which costs an
            // attempt and draws again. Items without a primary inventory item are exempt.
            if (drawn?.PickItem(context) is { } pick && (pick.Item.StoreItem?.PrimaryInventoryItem is not { } id || usedItemIds.Add(id)))
                return pick;
        }

        return null;
    }

    private ShopItem? Resolve(ShopItemSaveEntry? entry, ShopOfferContext context)
    {
        switch (entry?.Kind)
        {
            case ShopItemSaveKind.Header:
                var headers = Config.ShopItems.Select(static section => section.Header).Concat(Config.SectionHeaders);
                // The last match wins, so a header in SectionHeaders takes precedence over a
                // section's own header with the same ID.
                return headers.LastOrDefault(header => header?.ID == entry.HeaderID) is { } found ? new ShopItem { Header = found } : null;
            case ShopItemSaveKind.Literal or ShopItemSaveKind.VehicleParts or ShopItemSaveKind.FreeCrate:
                // Must be set before ResolveItem, which may evaluate formulas. The evaluator is
                // shared by the whole restore, so each offer entry overwrites the previous count.
                context.Evaluator[ShopPageModel.PurchasesToday] = entry.PurchasesToday;
                var offers = Config.ShopItems.SelectMany(static section => section.Offers.Concat(section.FinalSlotOffers));
                return offers.LastOrDefault(offer => offer?.ID == entry.OfferID)?.ResolveItem(context, entry);
            default:
                return null;
        }
    }
}
