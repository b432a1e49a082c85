/*
 * Turns a message code and its arguments into the title and text that the player reads. GetMessage
 * and GetMessageTitle each fetch a template through an overridable method, which looks it up in
 * one shared table, and then fill in the arguments. Title and text have separate templates but are
 * meant to be given the same argument list. Showing the result is left to the subclass, through
 * DisplayMessage and ReportIncompatibleVersion.
 */
using System.Globalization;

namespace Lattix.Saving;

/// <summary>What the save system tells the player.</summary>
public abstract partial class SaveManager
{
    /// <summary>
    /// The placeholders are positions in the argument list of the message, so reordering the
    /// arguments at a call means changing both templates here. A template may skip arguments that
    /// it has no use for: the title of RestoreLoginError takes only {1}, its text only {0}. A
    /// literal brace must be doubled.
    /// </summary>
    private static readonly Dictionary<Message, (string Title, string Text)> Messages = new()
    {
        [Message.LinkedToAnotherAccountKnown] = (
            "Wrong Account",
            "Your game is linked to a different {0} account (\"{1}.\") You may only link one account to your game."
        ),
        [Message.LinkedToAnotherAccountUnknown] = (
            "Wrong Account",
            "Your game is linked to a different {0} account. You may only link one account to your game."
        ),
        [Message.NotLinked] = (
            "{0} Account",
            "This account is not linked to your game. You can link this account to your game so that you can access your game from any device by going to the main menu and signing in."
        ),
        [Message.ErrorLoadingData] = ("Error Loading Game", "Game progress will be lost. ({0})"),
        [Message.UnknownErrorLoadingData] = ("Unknown Error", "Game progress will be lost. ({0})"),
        [Message.RestoreLoginError] = ("{1} Account", "{0}"),
        [Message.ErrorLoadingConflictLocalData] = (
            "Error Loading Game",
            "Error in local data detected during sync conflict. ({0}) Local game will be lost, but remote game is usable."
        ),
        [Message.ErrorLoadingConflictRemoteData] = (
            "Error Loading Game",
            "Error in remote data detected during sync conflict. ({0}) Remote game will be lost, but local game is usable."
        ),
        [Message.IncompatibleVersionError] = ("Upgrade Required", "You must be running at least version {0} to load this game."),
        [Message.IncompatibleRecordVersionError] = (
            "Upgrade Required",
            "You must be running the most recent version. (Data version code {0})"
        ),
        [Message.ValidationFailed] = ("Validation Failed", "Your save data failed validation. Game progress will be lost."),
        [Message.LocalChoiceOverriddenByServer] = (
            "Cloud Save Updated",
            "Some recent progress couldn't be saved because the latest cloud data has changed. Using the cloud version."
        ),
        [Message.RestoredPreviousSave] = ("Game Restored", "Your latest save was damaged. The game continues from the save before it."),
        [Message.RestoredCloudSave] = ("Game Restored", "The save on this device was damaged. The game continues from your cloud save."),
        [Message.SaveBelongsToAnotherUser] = (
            "Game Not Loaded Yet",
            "The game saved on this device is not the one of your account. Yours is loaded as soon as the server can be reached."
        ),
        [Message.CannotSave] = (
            "Game Not Saved",
            "Your progress cannot be saved on this device, because its disk is full or write-protected."
        ),
        [Message.SavesAgain] = ("Game Saved", "Your progress is saved on this device again."),
        [Message.RecoveryOfAnotherAccount] = (
            "Game Not Restored",
            "The game in Recovery.txt belongs to another account ({0}). Sign in to that account, and start the game again."
        ),
    };

    /// <summary>
    /// The explicit numbers keep each value the same when members are inserted or reordered. A new
    /// member also needs an entry in Messages or an override of the two format methods, otherwise
    /// the "Unknown" fallbacks are used.
    /// </summary>
    public enum Message
    {
        /// <summary>Arguments: the provider's name, the linked account's name, the provider.</summary>
        LinkedToAnotherAccountKnown = 0,

        /// <summary>Arguments: the provider's name, null, the provider.</summary>
        LinkedToAnotherAccountUnknown = 1,

        /// <summary>
        /// Argument: the provider's name, which only the title uses.
        /// </summary>
        NotLinked = 2,
        /// <summary>
        /// Argument: the detail shown in brackets after the text.
        /// </summary>
        ErrorLoadingData = 3,
        UnknownErrorLoadingData = 4,

        /// <summary>Arguments: what went wrong, the provider's name, the provider.</summary>
        RestoreLoginError = 5,

        ErrorLoadingConflictLocalData = 6,
        ErrorLoadingConflictRemoteData = 7,
        /// <summary>
        /// Argument: the lowest version that can load the game.
        /// </summary>
        IncompatibleVersionError = 8,
        /// <summary>
        /// Argument: the data version code, which is not an app version.
        /// </summary>
        IncompatibleRecordVersionError = 9,
        ValidationFailed = 10,
        LocalChoiceOverriddenByServer = 11,
        RestoredPreviousSave = 12,
        RestoredCloudSave = 13,
        SaveBelongsToAnotherUser = 14,
        CannotSave = 15,
        SavesAgain = 16,

        /// <summary>Argument: the name of the account that the save is linked to.</summary>
        RecoveryOfAnotherAccount = 17,
    }

    /// <summary>
    /// Surplus arguments are ignored and a null element becomes empty text, but a placeholder
    /// without an argument throws a FormatException. Numbers and dates follow the current culture.
    /// </summary>
    public string GetMessage(Message message, params object?[] arguments) =>
        string.Format(CultureInfo.CurrentCulture, GetMessageFormat(message), arguments);

    /// <summary>
    /// Expects the same arguments as GetMessage. For RestoreLoginError with "Timed out" and
    /// "Example", the title is "Example Account" and the text "Timed out".
    /// </summary>
    public string GetMessageTitle(Message message, params object?[] arguments) =>
        string.Format(CultureInfo.CurrentCulture, GetMessageTitleFormat(message), arguments);

    /// <summary>
    /// The constructor passes this to the SaveContext as a callback, so code that holds only the
    /// context can still reach the player.
    /// </summary>
    protected abstract void DisplayMessage(Message message, params object?[] arguments);

    /// <summary>Tells the player that the save needs a newer version of the game.</summary>
    protected abstract void ReportIncompatibleVersion(Message message, params object?[] arguments);

    /// <summary>
    /// An override returns a template and not finished text, because GetMessage formats the result
    /// afterwards. A value missing from the table does not throw: 99 would give "Unknown message:
    /// 99".
    /// </summary>
    protected virtual string GetMessageFormat(Message message) =>
        Messages.TryGetValue(message, out var known) ? known.Text : $"Unknown message: {message}";

    protected virtual string GetMessageTitleFormat(Message message) =>
        Messages.TryGetValue(message, out var known) ? known.Title : $"Unknown title: {message}";
}
