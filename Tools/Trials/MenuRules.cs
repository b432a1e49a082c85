/*
 * Checks that the shop, currencies, teams, notifications and downloadable scenes are complete
 * enough for the menus. FindMistakes joins the lazy results of independent checks, each of which
 * reads the configuration and yields one line per mistake. Only the check of scenes needs the
 * world, to ask whether its content has them. The two IsComplete overloads keep offers apart from
 * store items: an offer is a place in the shop, a store item is what is bought there.
 */
using Engine.Frames;
using Lattix.GameData;
using Lattix.Saving;
using PDLX.Content.Data;
using PDLX.GameData;
using PDLX.Menu.Shop;
using PDLX.Notifications;

namespace Tools.Trials;

/// <summary>Checks the shop, tips and other content of the menus.</summary>
internal static class MenuRules
{
    /// <summary>Buttons all over the menu lead to them.</summary>
    private static readonly string[] NeededHeaders = ["CashHeader", "GoldHeader"];

    public static IEnumerable<string> FindMistakes(World world, CatalogueLoader catalogue)
    {
        var configuration = catalogue.Result;
        return
        [
            .. CheckShop(configuration),
            .. CheckCoins(configuration),
            .. CheckTeams(configuration),
            .. CheckNotifications(configuration.NotificationContent),
            .. from key in configuration.RemoteAssetDownload.RequiredRemoteAssetKeys
            where !world.Content.Exists(key, typeof(Scene))
            select $"Configuration: There is no scene '{key}' to download.",
        ];
    }

    private static IEnumerable<string> CheckShop(AppConfiguration configuration)
    {
        var sections = configuration.Shop.ShopItems;
        // A section without a header matches no ID, so it cannot stand in for a needed one.
        foreach (var id in NeededHeaders.Where(id => !sections.Exists(section => section.Header?.ID == id)))
            yield return $"Configuration: The shop has no section '{id}'.";

        var offers = configuration.Shop.GetItems<ShopOffer>();
        // An offer counts as shown if a section has it among its regular offers or among those for
        // the final slot.
        foreach (var hidden in offers.Except(sections.SelectMany(static section => section.Offers.Concat(section.FinalSlotOffers))))
            yield return $"'{hidden}': No section of the shop has it.";
        foreach (var empty in offers.Where(static offer => !IsComplete(offer)))
            yield return $"'{empty}': It offers nothing, or for no price.";
        // Offers with no store item, or with several things in it, pass. For a single thing the
        // text must equal its amount as formatted in the current culture: 1500 must read "1,500"
        // under English settings.
        foreach (var offer in offers.OfType<ShopLiteralOffer>().Where(static offer => !KeepsItsPromise(offer)))
            yield return $"ShopOffers '{offer}': Its card promises {offer.Display.Value}, which is not what the item holds.";
        foreach (var item in configuration.Store.GetItems<StoreItem>().Where(static item => !IsComplete(item)))
            yield return $"'{item}': It needs a price and something in it.";

        // Whatever was paid for is delivered as the one item that the product stands for.
        foreach (
            var product in configuration
                .InAppPurchases.GetItems<InAppPurchase>()
                .Where(product => configuration.Store.Count(item => item.Product == product) != 1)
        )
            yield return $"Products '{product}': There must be one store item for it.";
    }

    /// <summary>
    /// A kind of offer without a case here is reported as incomplete, so a new kind needs its own
    /// line.
    /// </summary>
    private static bool IsComplete(ShopOffer offer) =>
        offer switch
        {
            ShopLiteralOffer literal => literal.StoreItem is not null,
            ShopPartsOffer parts => parts is { Rarity: not null, Price: not null },
            ShopFreeCrateOffer free => free is { SilverCrate: not null, GoldCrate: not null },
            _ => false,
        };

    /// <summary>The card of an item that holds one thing says how much of it.</summary>
    private static bool KeepsItsPromise(ShopLiteralOffer offer) =>
        offer.StoreItem?.GetContents() is not { Count: 1 } contents || offer.Display.Value == $"{contents.Single().Amount:N0}";

    /// <summary>
    /// An item with a currency cost needs a price text, and a missing price counts as an empty one.
    /// Any other item must name the product it is sold as.
    /// </summary>
    private static bool IsComplete(StoreItem item) =>
        item.GetContents().Count > 0
        && (item is CurrencyCostStoreItem priced ? !string.IsNullOrEmpty(priced.Price?.PriceString) : item.Product is not null);

    /// <summary>
    /// This goes through the values of the enum, so a new currency is reported until it has coins.
    /// Two entries for one currency are a mistake as well.
    /// </summary>
    private static IEnumerable<string> CheckCoins(AppConfiguration configuration) =>
        from currency in Enum.GetValues<CurrencyType>()
        where configuration.CurrencyConfiguration.FlyingCoinTypes.Count(coins => coins.CurrencyType == currency) != 1
        select $"Configuration: {currency} must have one kind of coins.";

    private static IEnumerable<string> CheckTeams(AppConfiguration configuration)
    {
        var teams = configuration.TeamsConfig;
        // A new save starts with these, and CareerWalk counts them as owned from the beginning.
        if (teams.DefaultOwnedAvatars.Length == 0 || teams.DefaultOwnedBanners.Length == 0)
            yield return "Configuration: Every player needs an avatar and a banner to begin with.";
        if (teams.TeamChallengeRewards.RewardSlots.Length == 0)
            yield return "Configuration: Teams have nothing to play for.";
    }

    private static IEnumerable<string> CheckNotifications(NotificationContentConfiguration content)
    {
        // Each list has its own prefix. Those without a closing underscore also accept the bare
        // prefix as an ID, such as "free_crate".
        var lists = new (string Prefix, IEnumerable<NotificationContentEntry> Entries)[]
        {
            ("d1_", content.Day1ReturnNotifications),
            ("return_", content.ReturnNotifications),
            ("quote_", content.QuoteReturnNotifications),
            ("crate_ready", content.CrateReadyNotifications),
            ("crate_forgotten", content.ForgottenCrateNotifications),
            ("free_crate", content.FreeCrateNotifications),
            ("no_crate", content.NoCrateBeingOpenedNotifications),
        };
        foreach (var (prefix, entries) in lists)
        {
            // The comparison is ordinal, so "Quote_1" fails where "quote_1" passes.
            foreach (
                var entry in entries.Where(entry =>
                    !entry.Id.StartsWith(prefix, StringComparison.Ordinal) || entry.Title.Length == 0 || entry.Body.Length == 0
                )
            )
                yield return $"Configuration: The notification '{entry.Id}' needs an ID that begins with '{prefix}', a title and a body.";
        }

        // IDs must be unique across all lists together, not just within one. Three entries named
        // "quote_1" give a single line that states the count of 3.
        foreach (
            var same in lists
                .SelectMany(static list => list.Entries)
                .GroupBy(static entry => entry.Id)
                .Where(static same => same.Count() > 1)
        )
            yield return $"Configuration: There are {same.Count()} notifications '{same.Key}'.";
    }
}
