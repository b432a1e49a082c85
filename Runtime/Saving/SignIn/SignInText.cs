/*
 * Keeps the wording of the sign-in, sign-out and lost-session dialogs in one place, each text
 * pairing a lookup key with its English. The flows and SignInDialogs pass these constants to the
 * Get extension at the end, which hands key, wording and arguments to the string fetcher.
 * Placeholders such as {0} stand for arguments by position, so a changed text must keep its
 * numbers in step with the arguments at its call.
 */
using Lattix.MessageQueue;

namespace Lattix.Saving.SignIn;

/// <summary>A text of the sign-in and sign-out dialogs: its lookup key and its English wording.</summary>
internal sealed record SignInText(string Key, string English)
{
    /// <summary>
    /// Used where an identity provider error brings no message, and where a provider is still
    /// authenticated after a logout.
    /// </summary>
    public static readonly SignInText Unexpected = new("signin_error_unexpected", "Unexpected error. Try again later.");
    public static readonly SignInText UnexpectedSignIn = new(
        "signin_error_unexpected_signin",
        "An unexpected error while trying to sign in. Try again later."
    );
    public static readonly SignInText CannotSwapProvider = new(
        "signin_cannot_swap_provider",
        "You can't change accounts right now. You are signed in with the wrong provider."
    );
    public static readonly SignInText ClockIncorrect = new(
        "signin_clock_incorrect",
        "The clock on your device is set incorrectly. You must fix this in the system settings in order to sign in."
    );
    /// <summary>
    /// ShowSaveFailure passes the support address for all three save errors; only this text has a
    /// {0} to show it.
    /// </summary>
    public static readonly SignInText SaveErrorPersistence = new(
        "signin_save_error_persistence",
        "An error occurred while trying to save your game. Please submit a support request, or contact {0}."
    );
    public static readonly SignInText SaveErrorValidation = new(
        "signin_save_error_validation",
        "Your data has become invalid and cannot be saved. Please submit a support request and then close the game to avoid further data loss."
    );
    public static readonly SignInText SaveErrorUnknown = new(
        "signin_save_error_unknown",
        "Unknown error. Please submit a support request."
    );
    public static readonly SignInText WaitSaving = new("signin_wait_saving", "Please wait while your game is saved...");
    public static readonly SignInText WaitPleaseSignIn = new("signin_wait_please_sign_in", "Please sign in");
    public static readonly SignInText WaitDefault = new("signin_wait_default", "Please wait...");
    public static readonly SignInText WaitTitle = new("signin_wait_title", "Sign In");
    /// <summary>
    /// For failures before the sign-in: no user could be created for the current game, or its
    /// upload failed.
    /// </summary>
    public static readonly SignInText SyncError = new(
        "signin_sync_error",
        "There was an error communicating with the sync server. Check your internet connection and try synchronizing again."
    );
    public static readonly SignInText SwapAccountError = new(
        "signin_swap_account_error",
        "There was an error while trying to switch accounts. Please check your internet connection and try again."
    );
    /// <summary>
    /// Flows other than SwapAccount show this when linking fails; the provider has authenticated
    /// the player by then, which is why the text reports a success first.
    /// </summary>
    public static readonly SignInText SyncErrorAfterSignIn = new(
        "signin_sync_error_after_signin",
        "Sign in was successful, but there was an error communicating with the sync server. Check your internet connection and try synchronizing again by restarting the application."
    );
    /// <summary>
    /// This and InUseActionSignOut are parts of a sentence, not messages: they become {1} of
    /// InUseMessage, hence the lower case and the missing full stop.
    /// </summary>
    public static readonly SignInText InUseActionDiscard = new("signin_identity_in_use_action_discard", "discard your current save game");
    public static readonly SignInText InUseActionSignOut = new("signin_identity_in_use_action_sign_out", "sign out of {0} first");
    public static readonly SignInText InUseSwitch = new("signin_identity_in_use_switch", "Switch");
    public static readonly SignInText InUseSignOut = new("signin_identity_in_use_sign_out", "Sign Out");
    /// <summary>
    /// {0} is the wanted provider and {1} the action. For a wanted provider A and a current
    /// provider B the second sentence ends: you will need to sign out of B first.
    /// </summary>
    public static readonly SignInText InUseMessage = new(
        "signin_identity_in_use_message",
        "This {0} account is already in use. If you want to use it, you will need to {1}."
    );
    public static readonly SignInText InUseTitle = new("signin_identity_in_use_title", "Account In Use");
    public static readonly SignInText UnknownProfile = new("signin_unknown_profile", "Unknown Profile");
    /// <summary>
    /// {0} is the linked provider, {1} its escaped profile name or UnknownProfile, and {2} the
    /// wanted provider.
    /// </summary>
    public static readonly SignInText SignInRequiredExisting = new(
        "signin_sign_in_required_existing",
        "You must sign back in to your existing {0} account (\"{1}\") before you can switch to {2}."
    );
    public static readonly SignInText SignInRequiredTitle = new("signin_sign_in_required_title", "Sign In Required");
    /// <summary>
    /// Used when no identity is linked, so only the wanted provider can be named.
    /// </summary>
    public static readonly SignInText SignInRequired = new(
        "signin_sign_in_required",
        "You must sign in to your existing account before you can switch to {0}."
    );
    /// <summary>
    /// Shown with Quit as its button, and with a callback that quits the application.
    /// </summary>
    public static readonly SignInText SignOutError = new(
        "signin_signout_error",
        "An error occurred while trying to sign out. Please restart the app and try again."
    );
    public static readonly SignInText Quit = new("signin_quit", "Quit");
    public static readonly SignInText SignBackInMessage = new(
        "signin_error_sign_back_in_message",
        "Sign back in to continue syncing and backing up game data."
    );
    public static readonly SignInText SignBackInTitle = new("signin_error_sign_back_in_title", "Sign back in");
    public static readonly SignInText SignBackInButton = new("signin_error_sign_back_in_button", "Sign back in");
    public static readonly SignInText ContinueWithoutBackup = new("signin_error_continue_without_backup", "Continue without backup");
    /// <summary>
    /// Follows when the player turns down SignBackInMessage, but not when that dialog was
    /// destroyed.
    /// </summary>
    public static readonly SignInText CloudSavingReminder = new(
        "signin_error_cloud_saving_reminder",
        "You can activate Cloud Saving any time in your player profile."
    );
    public static readonly SignInText SignOutConfirm = new(
        "signout_confirm_message",
        "If you sign out, you will not have access to your current game until you sign back in.\n\nAny unsaved progress could be lost.\n\nAre you sure you want to sign out?"
    );
    public static readonly SignInText SignOutReminderTitle = new("signout_reminder_title", "Reminder!");
    /// <summary>
    /// For a backing that does not support syncing; {0} is the support address.
    /// </summary>
    public static readonly SignInText SignOutInitError = new(
        "signout_init_error",
        "Unknown error initializing game saving system. Please contact {0}."
    );
    public static readonly SignInText SignOutWaitTitle = new("signout_switch_accounts_title", "Switch Accounts");
    public static readonly SignInText SignOutSaving = new("signout_saving_game", "Saving game...");
    public static readonly SignInText SignOutClockIncorrect = new(
        "signout_clock_incorrect",
        "The clock on your device is set incorrectly. Please set the clock correctly before signing out."
    );
    public static readonly SignInText SignOutClockTitle = new("signout_clock_not_set_title", "Clock not set");
    /// <summary>
    /// Serves twice: as a plain alert when saving failed, and as the first of two questions when
    /// the upload failed.
    /// </summary>
    public static readonly SignInText SignOutSaveError = new(
        "signout_save_error",
        "An error occurred while saving and your game was not saved."
    );
    public static readonly SignInText SignOutNotSavedTitle = new("signout_game_not_saved_title", "Game not saved");
    public static readonly SignInText SignOutButton = new("signout_signout_button", "Sign out");
    /// <summary>
    /// The second of those questions, asked only after the player has chosen SignOutButton in the
    /// first.
    /// </summary>
    public static readonly SignInText SignOutConfirmUnsaved = new(
        "signout_confirm_unsaved",
        "Your unsaved progress will be lost.\n\nAre you sure you want to sign out?"
    );
}

internal static class SignInTextLookup
{
    /// <summary>
    /// Key and wording travel together, so the fetcher has the English at hand for each lookup.
    /// Renaming a field changes nothing at run time, while changing a Key changes what is looked
    /// up.
    /// </summary>
    public static string Get(this IStringFetcher strings, SignInText text, params object?[] arguments) =>
        strings.Get(text.Key, text.English, arguments);
}
