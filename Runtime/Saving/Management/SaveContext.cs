using Lattix.Saving.Backings;
using Lattix.Saving.Identities;
using Message = Lattix.Saving.SaveManager.Message;

namespace Lattix.Saving.Management;

/// <summary>What the parts of the save manager share: where the save is stored, who can sign in to it, and how to tell the player.</summary>
internal sealed class SaveContext(
    IThreadingUtil threading,
    int appVersion,
    Action<Message, object?[]> displayMessage,
    Action<Message, object?[]> reportIncompatibleVersion
)
{
    public IThreadingUtil Threading => threading;

    /// <inheritdoc cref="SaveManager.CurrentAppVersion"/>
    public int AppVersion => appVersion;

    /// <summary>Set before any part is used; it may change later.</summary>
    public SaveBacking Backing { get; set; } = null!;

    public ConflictState Conflict { get; } = new();

    /// <summary>The record with which the game has started; null when there was none.</summary>
    public string? DataAtStart { get; set; }

    /// <summary>Set for good when a save would overwrite data that must stay, such as that of a newer version.</summary>
    public bool IsSavingDisabled { get; set; }

    /// <summary>The registered identity providers by their keys, in the order of registration.</summary>
    public OrderedDictionary<string, IdentityProvider> Providers { get; } = [];

    /// <inheritdoc cref="SaveManager.OnlyOneIdentityProviderAllowed"/>
    public bool AllowsOnlyOneProvider { get; set; }

    public void Tell(Message message, params object?[] arguments) => displayMessage(message, arguments);

    /// <summary>Stops saving for good, so that the newer version's record stays, and tells the player once.</summary>
    public void ReportIncompatibleVersionError(Error error)
    {
        if (IsSavingDisabled)
            return;

        IsSavingDisabled = true;
        if (error.UserInfo?.GetValueOrDefault(Error.AppVersionKey) is { } version)
            reportIncompatibleVersion(Message.IncompatibleVersionError, [version]);
        else
            reportIncompatibleVersion(Message.IncompatibleRecordVersionError, [error.UserInfo?.GetValueOrDefault(Error.RecordVersionKey)]);
    }
}
