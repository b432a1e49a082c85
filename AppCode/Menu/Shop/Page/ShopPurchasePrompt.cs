/*
 * Turns a click into one of four outcomes: nothing while a dialog is open, an error tone with a
 * possible dialog or toast, a direct call of ShopPageModel.PurchaseItem, or that call after a Yes.
 * OnClickedItem tests availability first, then FindObstacle, then NeedsConfirmation. Dialogs go
 * through Ask, which keeps isAsking set until the answer arrives. FormatCost makes the price text;
 * the cost given to OnClickedItem only labels the Yes button and is not passed to the purchase.
 */
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Saving;
using PDLX.Gameplay.Sounds;
using PDLX.Menu.Garage.Parts;
using PDLX.Services;

namespace PDLX.Menu.Shop.Page;

/// <summary>Answers a click on a shop item: it refuses, asks for a confirmation or buys at once.</summary>
public sealed class ShopPurchasePrompt(
    ShopPageModel shop,
    ShopPartLookup parts,
    StoreItemContext store,
    MessageQueueManager messages,
    GeneralAudioManager audio,
    ToastService toasts
)
{
    private const string ConfirmTitle = "Confirm Purchase";
    private const float ToastSeconds = 3f;

    private bool isAsking;

    /// <summary>
    /// The order of the arms matters: a header has no store item and gives null, and an override
    /// wins before the product is checked, so an item with an override never shows the loading
    /// text.
    /// </summary>
    public string? FormatCost(ShopItem item) =>
        item switch
        {
            { StoreItem: null } => null,
            { Display.CostDisplayOverride: { Length: > 0 } text } => text,
            _ => item.StoreItem.HasInvalidProduct() ? "Loading..." : string.Join(", ", item.StoreItem.GetDisplayPrice(store)),
        };

    /// <param name="card">Where the coins of the purchase start.</param>
    public void OnClickedItem(SceneObject card, ShopItem item, string? cost)
    {
        if (isAsking)
            return;

        // An item without an offer, such as a section header, gets only the tone, because the
        // sold-out text comes from the offer.
        if (item is not { StoreItem: { } storeItem, IsAvailable: true })
        {
            audio.PlayErrorTone();
            if (item.Offer is { } offer)
                Ask(new DialogMessage(offer.SoldOutMessage, "Sold Out", "OK", no: null, cancel: null), onYes: null);
            return;
        }

        if (FindObstacle(storeItem) is { } obstacle)
        {
            audio.PlayErrorTone();
            toasts.ShowToast(obstacle, ToastSeconds);
            return;
        }

        audio.PlayNormalButtonClick();
        if (!NeedsConfirmation(storeItem))
            shop.PurchaseItem(item, card);
        else
            Ask(CreateConfirmation(item, storeItem, $"<silent><green>{cost}"), () => shop.PurchaseItem(item, card));
    }

    /// <summary>Explains the cases in which the purchase would fail without a word; null when there is none.</summary>
    private string? FindObstacle(StoreItem item)
    {
        if (item.HasInvalidProduct())
            return "The store is not available right now.";

        return item.GetContents().FindRefused(store.RewardDataContext) is { } full
            ? $"You can't hold any more {full.Type.GetConfiguration().DisplayName}."
            : null;
    }

    /// <summary>The platform's store asks by itself, and a purchase that cannot be afforded reports what is missing.</summary>
    private bool NeedsConfirmation(StoreItem item) =>
        item.Product is null && Array.Exists(item.GetPrice(store, null), static price => price.Amount > 0) && item.IsAffordable(store);

    private DialogMessage CreateConfirmation(ShopItem item, StoreItem storeItem, string yes)
    {
        if (item.Type != ShopDisplayKeys.CardItem)
        {
            // An empty title is passed over like a missing one, so an item with neither title nor
            // description is named by its ID.
            var name = item.Display?.Title is { Length: > 0 } title ? title : storeItem.Description ?? storeItem.ID;
            return new DialogMessage(name, ConfirmTitle, yes, "Cancel", cancel: null);
        }

        if (parts.FindPart(item) is not { } part)
            return new DialogMessage("Couldn't find part for upgrade.", "Error", "Yes", "No", "OK");

        var message = new DialogMessage("", ConfirmTitle, yes, no: null, "❌", style: PDLXPartDialog.PartDialogStyle);
        message.OnCreate += dialog =>
            (dialog as PDLXPartDialog)?.DisplayPart(part, parts.DescribeAbility(part), ShopPartLookup.FormatQuantity(item), newItem: false);
        return message;
    }

    private void Ask(DialogMessage message, Action? onYes)
    {
        isAsking = true;
        messages.GameMessages.QueueMessage(
            message,
            answer =>
            {
                // Cleared before onYes runs, so that an exception in the purchase cannot leave the
                // flag set and block the clicks that follow.
                isAsking = false;
                if (answer.Result == DialogResult.Yes)
                    onYes?.Invoke();
            }
        );
    }
}
