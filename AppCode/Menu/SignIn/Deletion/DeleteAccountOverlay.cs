/*
 * Holds its state in which of the five pages is active; there is no separate flag. Enabling the
 * overlay returns it to the warning page and locks the delete button. DeleteAccount starts
 * DeleteAsync, which shows the deleting page, awaits DeleteAccountRequestManager, and ends on the
 * success or failure page, or closes if the result is Canceled.
 */
using Engine.Injection;
using Engine.UI.Controls;
using Lattix.Util.Device;
using Lattix.Util.Net.Services;
using PDLX.Services;

namespace PDLX.Menu.SignIn.Deletion;

/// <summary>Leads through the deletion of the account, a page at a time. After a deletion, closing it quits the game.</summary>
public sealed class DeleteAccountOverlay : StackedPanel
{
    public const string DeleteAccountConfirmationString = "Delete Account";

    private const float ToastSeconds = 3f;

    public required SceneObject WarningPage { get; init; }

    public required SceneObject ConfirmationPage { get; init; }

    public required SceneObject DeletingPage { get; init; }

    public required SceneObject SuccessPage { get; init; }

    public required SceneObject FailurePage { get; init; }

    public required TextInput EmailField { get; init; }

    public required TextInput NameField { get; init; }

    public required TextInput ConfirmationField { get; init; }

    /// <summary>
    /// Its IsInteractable also records whether the phrase matches, and DeleteAccount relies on
    /// that.
    /// </summary>
    public required Button DeleteAccountButton { get; init; }

    [InjectedProperty]
    private DeleteAccountRequestManager Requests { get; set; } = null!;

    [InjectedProperty]
    private ToastService Toasts { get; set; } = null!;

    private bool IsDeleting => DeletingPage.IsActive;

    private bool DidDelete => SuccessPage.IsActive;

    public void GoToPageOne() => Show(WarningPage);

    public void GoToPageTwo() => Show(ConfirmationPage);

    public void GoToPageThree() => Show(DeletingPage);

    public void GoToPageFour(bool success) => Show(success ? SuccessPage : FailurePage);

    /// <summary>
    /// Case is ignored, so "delete account" unlocks the button, but a missing or extra space
    /// doesn't.
    /// </summary>
    public void ConfirmationFieldUpdated(string value) =>
        DeleteAccountButton.IsInteractable = DeleteAccountConfirmationString.Equals(value, StringComparison.OrdinalIgnoreCase);

    public void DeleteAccount()
    {
        // Submitting the confirmation field also leads here, whatever the state of the button, so
        // the check has to be repeated.
        if (DeleteAccountButton.IsInteractable)
            AsyncUtil.FireAndForget(DeleteAsync());
        else
            Toasts.ShowToast($"You must enter '{DeleteAccountConfirmationString}' to continue.", ToastSeconds);
    }

    public void OpenHelp() => Toasts.ShowToast("Help clicked.", ToastSeconds);

    public void SubmitFinished(bool success) => GoToPageFour(success);

    public void DismissOverlay()
    {
        if (DidDelete)
            ApplicationUtils.Quit();
        else if (!IsDeleting)
            Dismiss();
    }

    /// <summary>
    /// Back is swallowed on the deleting page and after success, where a plain dismissal would
    /// return to a game whose account is gone.
    /// </summary>
    public override IFocusable.BackPressedResult BackPressed() =>
        IsDeleting || DidDelete ? IFocusable.BackPressedResult.Canceled : base.BackPressed();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        GoToPageOne();
        ConfirmationField.Text = "";
        DeleteAccountButton.IsInteractable = false;
    }

    /// <summary>
    /// Removes one zero-width space at the end and leaves any others in place.
    /// </summary>
    private static string WithoutZeroWidthEnd(string text) => text.EndsWith('\u200B') ? text[..^1] : text;

    private async Task DeleteAsync()
    {
        GoToPageThree();
        // Stays Failed if the request throws, which leads to the failure page.
        var result = DeleteAccountResult.Failed;
        try
        {
            result = await Requests.DeleteAccountAsync(WithoutZeroWidthEnd(EmailField.Text), WithoutZeroWidthEnd(NameField.Text));
        }
        catch (Exception failure)
        {
            Log.W($"The account could not be deleted: {failure.Message}");
        }

        // The overlay may have been destroyed during the await, and its pages must not be touched
        // then.
        if (!this.IsAlive())
            return;

        // Calls Dismiss directly because the deleting page is still active, and DismissOverlay
        // would do nothing.
        if (result == DeleteAccountResult.Canceled)
            Dismiss();
        else
            SubmitFinished(result == DeleteAccountResult.Success);
    }

    private void Show(SceneObject shown)
    {
        foreach (var page in (SceneObject[])[WarningPage, ConfirmationPage, DeletingPage, SuccessPage, FailurePage])
            page.IsActive = page == shown;
    }
}
