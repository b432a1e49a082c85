/*
 * Builds the question, the confirm button and a status text in the constructor. Confirming starts
 * the unlinking, which reports its progress through the status field.
 */
using Lattix.Util.Net.Services.Authentication;

namespace Lattix.DesignConsole.Screens.Backend;

/// <summary>Unlinks one way of signing in from the current user, after a confirmation.</summary>
internal sealed class DesignConsoleRemoveProviderScreen : DesignConsoleScreen
{
    private string status = "";

    public DesignConsoleRemoveProviderScreen(IBackendAuth auth, string providerId)
    {
        AddText($"Remove provider {providerId}?");
        AddButton("Confirm", () => AsyncUtil.FireAndForget(RemoveProviderAsync(auth, providerId)));
        AddText(() => status);
    }

    private async Task RemoveProviderAsync(IBackendAuth auth, string providerId)
    {
        status = "Removing...";
        try
        {
            // Looked up on confirmation, as the user may have changed since the screen was built.
            // A missing user ends in the catch below.
            var user = auth.CurrentUser ?? throw new InvalidOperationException("No user is signed in.");
            await user.UnlinkAsync(providerId);
            status = "Done";
        }
        catch (Exception failure)
        {
            // The button does not await the task, so a failure is shown here.
            status = $"Error. {failure.Message}";
        }
    }
}
