/*
 * Collects an address and a password in one of three modes and hands them to the caller that
 * awaits ShowAsync. SetMode decides which fields and buttons show; Submit checks the input and
 * completes the pending request, but leaves the form open. The caller closes it with
 * HandleComplete, or calls ShowAsync again for another try. However the panel gets disabled, a
 * request that still waits ends with null and the fields are emptied.
 */
using Engine.Injection;
using Engine.Text;
using Engine.UI.Graphics;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.Net.Services;
using Lattix.Util.Net.Services.Authentication;
using Lattix.Util.Text;
using PDLX.Kit.Controls;
using static Lattix.Saving.Identities.IdentityProviderEmailPassword;

namespace PDLX.Menu.SignIn.Email;

/// <summary>The form that creates an account, signs in to one, or asks for its password again. It stays open until the sign-in has ended.</summary>
public sealed class EmailSignInPanel : StackedPanel
{
    public const int MinPasswordLength = IdentityProtocol.MinPasswordLength;

    /// <summary>Above the game's messages, below the system's.</summary>
    public const int MessagePriority = 1;

    /// <summary>
    /// Answered only through TrySetResult, because a submission may have completed it before the
    /// panel closes or is shown again.
    /// </summary>
    private TaskCompletionSource<EmailPasswordEventArgs?>? request;
    private AccessAccountMethod method;

    /// <summary>How often credentials were submitted since the game started.</summary>
    public static int TotalAttemptCount
    {
        get => World.State<State>().Attempts;
        private set => World.State<State>().Attempts = value;
    }

    public required Label Title { get; init; }

    public required TextField EmailAddress { get; init; }

    public required PasswordField Password { get; init; }

    public required PasswordField ConfirmPassword { get; init; }

    public required Label ErrorMessage { get; init; }

    public required GameButton ConfirmButton { get; init; }

    public required GameButton GotoSignInButton { get; init; }

    public required GameButton ForgotPasswordButton { get; init; }

    public required GameButton GotoCreateAccountButton { get; init; }

    /// <summary>
    /// The game is linked to an address whose sign-in is lost. Only that address is accepted, and its account can be created again
    /// in case the server has lost it. Set before the mode.
    /// </summary>
    public bool IsSigningBackIn { get; set; }

    [InjectedProperty]
    private IAuthService AuthService { get; set; } = null!;

    [InjectedProperty]
    private IBackendAuth BackendAuth { get; set; } = null!;

    [InjectedProperty]
    private MessageQueueManager MessageQueueManager { get; set; } = null!;

    /// <summary>
    /// Created at first use, since the manager is injected only after construction.
    /// </summary>
    private MessageQueue Messages => field ??= MessageQueueManager.CreateMessageQueue(MessagePriority);

    /// <summary>
    /// The order matters: Proceed selects the first empty field in this list.
    /// </summary>
    private TextField[] Fields => [EmailAddress, Password.Field, ConfirmPassword.Field];

    private bool CreatesAccount => method == AccessAccountMethod.AddToCurrentUser;

    /// <summary>
    /// Sets up the form without touching the text in its fields. For example, a player who signs
    /// back in sees a locked address, one password field and the button that creates the account
    /// again; pressing it shows the repeat field, hides that button and keeps the address locked.
    /// </summary>
    public void SetMode(AccessAccountMethod accessAccountMethod)
    {
        method = accessAccountMethod;
        (Title.Text, ConfirmButton.Title!.Text, var intent) = method switch
        {
            AccessAccountMethod.AddToCurrentUser => ("Create Account", "Create", "add email address to current user's account"),
            AccessAccountMethod.SignInAsExistingUser => ("Sign In", "Sign In", "sign in as existing user"),
            _ => ("Re-Enter Password", "Confirm", "reauthenticate"),
        };
        // Any method other than the two named above counts as reauthentication.
        SaveLog.Write($"Attempting to {intent}");
        EmailAddress.Input.IsInteractable = method != AccessAccountMethod.Reauthenticate && !IsSigningBackIn;
        ConfirmPassword.SceneObject.IsActive = CreatesAccount;
        GotoSignInButton.SceneObject.IsActive = CreatesAccount;
        ForgotPasswordButton.SceneObject.IsActive = !CreatesAccount;
        GotoCreateAccountButton.SceneObject.IsActive = IsSigningBackIn && !CreatesAccount;
        // A password that was revealed in the previous mode is hidden again.
        Password.SetMasked(true);
        ConfirmPassword.SetMasked(true);
    }

    public void InitializeFields(string? emailAddress, string? password)
    {
        EmailAddress.Text = emailAddress ?? "";
        Password.Field.Text = password ?? "";
        ConfirmPassword.Field.Text = "";
    }

    /// <returns>Null when the player cancels, or when a newer request replaces this one.</returns>
    public Task<EmailPasswordEventArgs?> ShowAsync()
    {
        // An earlier caller that still waits gets null, so its await does not hang forever.
        request?.TrySetResult(null);
        // Without this option, the awaiting code could run inside TrySetResult, in the middle of a
        // submission or of OnDisabled.
        request = new(TaskCreationOptions.RunContinuationsAsynchronously);
        SceneObject.IsActive = true;
        ShowMistake(null);
        return request.Task;
    }

    /// <summary>Enter moves on to the next field that is empty, and submits when there is none.</summary>
    public void Proceed()
    {
        // Hidden fields are skipped. When signing in with both visible fields filled, the empty
        // repeat field does not count, and the form is submitted.
        if (Array.Find(Fields, static input => input is { Text: "", SceneObject.IsActiveInHierarchy: true }) is { } empty)
            empty.Input.Select();
        else
            Submit();
    }

    /// <summary>Confirms whichever form is showing.</summary>
    public void Submit()
    {
        if (CreatesAccount)
            CreateAccount();
        else
            SignIn();
    }

    /// <summary>
    /// The first mistake wins: address, missing password, length, then the repetition.
    /// FindMistakeInNewPassword runs only if FindMistake returns null.
    /// </summary>
    public void CreateAccount() =>
        SubmitUnless(FindMistake("Please enter a password.") ?? FindMistakeInNewPassword(), "Adding email to account");

    /// <summary>
    /// The minimum length applies to new passwords only, so a shorter existing one is still
    /// submitted.
    /// </summary>
    public void SignIn() => SubmitUnless(FindMistake("Please enter your password."), "Signing in to existing account");

    /// <summary>The player gives up signing in.</summary>
    public void LeaveSignIn()
    {
        SaveLog.Write($"Dismissing Sign In because user canceled and access account method is {method}.");
        HandleComplete();
    }

    /// <summary>Closes the form; a request that still waits ends as cancelled.</summary>
    public void HandleComplete() => Dismiss();

    /// <summary>
    /// The typed address and password stay in place, so only the repetition is left to fill in.
    /// </summary>
    public void GotoCreateAccount()
    {
        SaveLog.Write("Switching from Sign In to Create Account");
        ShowMistake(null);
        SetMode(AccessAccountMethod.AddToCurrentUser);
    }

    public void GotoSignIn() => AsyncUtil.FireAndForget(GotoSignInAsync());

    public void ForgotPassword()
    {
        ShowMistake(null);
        if (StringUtil.IsValidEmail(EmailAddress.Text))
            AsyncUtil.FireAndForget(SendResetEmailAsync());
        else
            Messages.QueueAlert(
                "Please enter your email address. An email will be sent to you to help you reset your password.",
                "Error",
                EmailAddress.Input.Select
            );
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Back, the close button and HandleComplete all end here by deactivating the panel. After
        // a submission this has no effect, as the request already has its result.
        request?.TrySetResult(null);
        // Keeps the password from staying behind in the hidden form.
        InitializeFields(null, null);
    }

    /// <summary>The log travels with support requests, so it names neither address nor password.</summary>
    private void SubmitUnless(Mistake? mistake, string logLine)
    {
        ShowMistake(mistake);
        if (mistake is not null)
            return;

        // The increment yields the old value, so the first submission is logged as attempt 0.
        SaveLog.Write($"{logLine}; Attempt {TotalAttemptCount++}");
        request?.TrySetResult(new EmailPasswordEventArgs(EmailAddress.Text, Password.Field.Text, method));
    }

    /// <summary>
    /// The address is checked before the password, and a password of nothing but spaces counts as
    /// missing.
    /// </summary>
    private Mistake? FindMistake(string withoutPassword) =>
        !StringUtil.IsValidEmail(EmailAddress.Text) ? new Mistake(EmailAddress, "Please enter a valid email address.")
        : string.IsNullOrWhiteSpace(Password.Field.Text) ? new Mistake(Password.Field, withoutPassword)
        : null;

    private Mistake? FindMistakeInNewPassword() =>
        Password.Field.Text.Length < MinPasswordLength
            ? new Mistake(Password.Field, $"Minimum password length is {MinPasswordLength} characters.")
        : Password.Field.Text != ConfirmPassword.Field.Text ? new Mistake(ConfirmPassword.Field, "The entered passwords do not match.")
        : null;

    private void ShowMistake(Mistake? mistake)
    {
        ErrorMessage.Text = mistake?.Message ?? "";
        // With no mistake, the comparison is false for the three fields, which clears earlier
        // marks.
        foreach (var field in Fields)
            field.IsWrong = field == mistake?.Field;
        mistake?.Field.Input.Select();
    }

    private async Task GotoSignInAsync()
    {
        ShowMistake(null);
        // The warning appears only for an anonymous user whose data cannot simply be discarded;
        // otherwise the form switches at once.
        if (AuthService.UserIsAnonymous && !AuthService.CanDiscardAnonymousUserData())
        {
            var answer = await Messages.QueueMessageAsync(
                "You are not signed in. Your current game will be lost if you sign in to another account.\nDo you wish to continue?",
                "Warning",
                "OK",
                "Cancel"
            );
            // The panel may be destroyed while the question is open. That is handled like a
            // cancel, before SetMode could touch dead controls.
            if (answer.Result != DialogResult.Yes || !this.IsAlive())
            {
                SaveLog.Write("Not switching from Create Account to Sign In because user canceled.");
                return;
            }
        }

        SaveLog.Write("Switching from Create Account to Sign In");

        SetMode(AccessAccountMethod.SignInAsExistingUser);
    }

    private async Task SendResetEmailAsync()
    {
        // Fetched before the await, so the result can be announced even if the panel is gone by
        // then.
        var messages = Messages;
        // Prevents a second request while the first one is under way.
        ForgotPasswordButton.Button.IsInteractable = false;
        try
        {
            SaveLog.Write("Sending password reset email");
            await BackendAuth.SendPasswordResetEmailAsync(EmailAddress.Text);
            messages.QueueAlert(
                "An email will been sent to you with a link to reset your password.\n\nPlease check your spam folder if you do not see it."
            );
        }
        catch (BackendAuthException failure)
        {
            // The text comes from the exception and is escaped, so that it cannot be read as
            // markup.
            messages.QueueAlert(Markup.Escape(failure.Message));
        }

        if (this.IsAlive())
            ForgotPasswordButton.Button.IsInteractable = true;
    }

    /// <summary>One submission of the form. A class and not a record, whose text form would show the password.</summary>
    public sealed class EmailPasswordEventArgs(string emailAddress, string password, AccessAccountMethod accessAccountMethod) : EventArgs
    {
        public string EmailAddress => emailAddress;

        public string Password => password;

        public AccessAccountMethod AccessAccountMethod => accessAccountMethod;
    }

    /// <summary>
    /// Names the field to mark and select along with the text to show.
    /// </summary>
    private sealed record Mistake(TextField Field, string Message);

    private sealed class State
    {
        public int Attempts { get; set; }
    }
}
