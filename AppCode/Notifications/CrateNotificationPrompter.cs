/*
 * Decides, when a crate starts to unlock, whether to offer notifications, and queues the dialog.
 * The crate's rarity and the keys already stored in the save data choose the text. The key is
 * stored before the dialog is queued, and only the answer Yes changes the settings.
 */
using Lattix.MessageQueue;
using Lattix.Util.Time;
using PDLX.Crates;
using PDLX.Crates.Slots;
using PDLX.GameData;
using PDLX.Menu;
using static PDLX.Notifications.CrateNotificationOptInPromptSelector;

namespace PDLX.Notifications;

/// <summary>Offers notifications to a player who has them off and starts unlocking a rare crate. Each offer comes once per save game.</summary>
public sealed class CrateNotificationPrompter(
    SaveData.GameData gameData,
    CrateSlotModel slotModel,
    AppConfiguration configuration,
    MessageQueueManager messages,
    Settings settings
)
{
    public const string SilverCrateId = "SilverCrate";
    public const string EmeraldCrateId = "EmeraldCrate";
    public const string BlackDiamondCrateId = "BlackDiamondCrate";

    public void TryPromptForUnlockStart(int slotIndex)
    {
        // An empty slot is passed over in silence, as is a player who has notifications on.
        if (settings.NotificationsEnabled || slotModel.GetItemInSlot(slotIndex) is not { } crate)
            return;
        // All three rarities are needed to choose an offer, so if one can't be found, none is
        // made.
        if (
            (RarityOf(SilverCrateId), RarityOf(EmeraldCrateId), RarityOf(BlackDiamondCrateId))
            is not
            ({ } silver, { } emerald, { } blackDiamond)
        )
            return;

        var shownKeys = gameData.NotificationOptInPrompts.ShownPromptKeys;
        // The general offer is tried first: an emerald crate that ranks no lower than silver gets
        // it first, and the emerald one at a later unlock.
        if (SelectPromptKey(crate.Rarity, silver, emerald, blackDiamond, shownKeys) is not { } key)
            return;

        // Marks the offer as used whatever the answer will be, so a No isn't asked again under the
        // same key.
        shownKeys.Add(key);
        var (title, message, yes) = Describe(key, TimeUtil.StringFromTimespan(crate.UnlockDuration, unitsToDisplay: 2));
        messages.GameMessages.QueueMessage(
            message,
            title,
            yes: yes,
            no: "No",
            callback: answer =>
            {
                // Runs only once the player has answered; any other result leaves the setting as
                // it is.
                if (answer.Result == DialogResult.Yes)
                    settings.NotificationsEnabled = true;
            }
        );
    }

    private static (string Title, string Message, string Yes) Describe(string key, string duration) =>
        key switch
        {
            EmeraldPromptKey => (
                "Emerald Crate!",
                $"Awesome! Your first Emerald Crate! It will take {duration} to unlock. Want us to let you know when it is ready?",
                "Sure!"
            ),
            BlackDiamondPromptKey => (
                "Black Diamond Crate!",
                $"Awesome! Your first Black Diamond Crate! It will take {duration} to unlock. Want us to let you know when it's ready?",
                "Sure!"
            ),
            _ => (
                "Crate Unlocking",
                $"This crate will take {duration} to unlock. Do you want us to let you know when it is ready?",
                "Yeah!"
            ),
        };

    /// <summary>
    /// Null if the inventory's item under this ID isn't a crate.
    /// </summary>
    private int? RarityOf(string crateID) => (configuration.Inventory.Get(crateID) as Crate)?.Rarity;
}
