/*
 * Turns reward entries into the text and sprite that a card displays. The overload for a whole
 * reward sorts the entries and calls the one for a single entry, which chooses by the entry's
 * class. Dice derive from RewardEntryCurrency and so take the currency case. Inventory items and
 * crates go through DescribeItem, which looks them up in the catalogue and asks FindPicture for
 * the sprite. If either finds nothing, the result is null and the entry is missing from the list.
 */
using Engine.Assets;
using Engine.Drawing;
using Lattix.GameData;
using Lattix.Saving;
using PDLX.Crates;
using PDLX.GameData;
using PDLX.Menu.Balances;
using PDLX.RaceEvents;
using PDLX.Rewards.Entries;

namespace PDLX.Rewards;

/// <summary>The picture and the short text by which cards show a reward.</summary>
public static class RewardPictures
{
    /// <summary>Currencies first; entries without a picture are left out.</summary>
    public static List<AbstractRaceEvent.DisplayedReward> Describe(RewardData rewards, AppConfiguration configuration) =>
        [
            .. rewards
                .OrderBy(static entry => entry is not RewardEntryCurrency)
                .Select(entry => Describe(entry, configuration))
                .OfType<AbstractRaceEvent.DisplayedReward>(),
        ];

    /// <summary>Null for an entry that the catalogue has no picture for.</summary>
    public static AbstractRaceEvent.DisplayedReward? Describe(RewardEntry entry, AppConfiguration configuration) =>
        entry switch
        {
            RewardEntryCurrency currency => Show($"{entry.Amount:N0}", Icon(currency.Type.IconName())),
            RewardEntryHeat => Show($"{entry.Amount:N0}", Icon("flame")),
            RewardEntrySeasonProgress => Show($"{entry.Amount:N0}", Icon("seasonProgress")),
            RewardEntryLevel => Show(entry.GetDisplayString(null, includeQuantity: false), Icon("up")),
            RewardEntryCrateSlot { CrateID: { } id } => DescribeItem(id, entry.Amount, configuration),
            RewardEntryInventory item => DescribeItem(item.ItemID, entry.Amount, configuration),
            RewardEntryExpirable item when configuration.Expirables.Get(item.ExpirableItemID) is Sponsorship sponsorship => Show(
                sponsorship.Name,
                Icon("shine")
            ),
            _ => null,
        };

    /// <summary>
    /// The first matching case wins: the item's class, then the two tokens named in the
    /// configuration, and last the icon of a part that is upgraded with this item. A project
    /// without a thumbnail borrows the icon of the car it unlocks. Null when no picture is found.
    /// </summary>
    public static AssetReference<Sprite>? FindPicture(InventoryItem item, AppConfiguration configuration) =>
        item switch
        {
            VehiclePart part => part.Icon,
            Crate crate => crate.Thumbnail,
            CrewMember member => member.Icon,
            ProjectPart project => project.Thumbnail ?? project.UnlockedVehicleBody?.Icon,
            CosmeticInventoryItem cosmetic => cosmetic.Sprite,
            CurrentVehicleUpgradeMaterial material => material.Thumbnail,
            ProjectPartRarity or ProjectPartRandomPool => Icon("car"),
            SponsorshipRarity or SponsorshipTagged or RewardPerShine => Icon("shine"),
            _ when item == configuration.GenericSponsorshipToken => Icon("shine"),
            _ when item == configuration.CrateLoop.LoopToken => Icon("crate"),
            _ => configuration.FindPartUpgradedWith(item.ID)?.Icon,
        };

    /// <summary>
    /// Three of an item named "Bolt" read "Bolt x3", a single one just "Bolt".
    /// </summary>
    private static AbstractRaceEvent.DisplayedReward? DescribeItem(string id, int amount, AppConfiguration configuration) =>
        configuration.Inventory.Get(id) is InventoryItem item && FindPicture(item, configuration) is { } picture
            ? Show(amount > 1 ? $"{item.Name} x{amount}" : item.Name, picture)
            : null;

    /// <summary>
    /// "flame" becomes the asset path "Icons/flame", so a name passed in must exist in that folder.
    /// </summary>
    private static AssetReference<Sprite> Icon(string name) => new($"Icons/{name}");

    private static AbstractRaceEvent.DisplayedReward Show(string? text, AssetReference<Sprite> picture) =>
        new() { Text = text ?? "", Icon = picture };
}
