using Lattix.Saving.Backings;
using Lattix.Saving.Identities;
using Message = Lattix.Saving.SaveManager.Message;

namespace Lattix.Saving.Management;

/// <summary>What the parts of the save manager share: where the save is stored, who can sign in to it, and how to tell the player.</summary>
internal sealed class SaveContext(IThreadingUtil threading, Action<Message, object?[]> displayMessage)
{
    public IThreadingUtil Threading => threading;

    /// <summary>Set before any part is used; it may change later.</summary>
    public SaveBacking Backing { get; set; } = null!;

    public ConflictState Conflict { get; } = new();

    /// <summary>Set for good when a save would overwrite data that must stay, such as that of a newer version.</summary>
    public bool IsSavingDisabled { get; set; }

    /// <summary>The registered identity providers by their keys, in the order of registration.</summary>
    public OrderedDictionary<string, IdentityProvider> Providers { get; } = [];

    /// <inheritdoc cref="SaveManager.OnlyOneIdentityProviderAllowed"/>
    public bool AllowsOnlyOneProvider { get; set; }

    public void Tell(Message message, params object?[] arguments) => displayMessage(message, arguments);
}
