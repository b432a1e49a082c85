/*
 * Takes a player's message from the send button to the support service and reports the outcome.
 * SubmitClicked checks the input, shows the progress message and starts SubmitAsync, which builds
 * the request, hands it to the client and ends in ShowSuccess, in ReportProblemSubmitting or, once
 * cancelled, with a log line only. Two fields steer this: submitting blocks a second click, and
 * submission holds the cancellation source of the current run. A derived form supplies the game's
 * values when the component is created and adds its files just before sending. The injected
 * services must be set before the first click.
 */
using Engine.Injection;
using Lattix.Analytics;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using Lattix.Saving.Identities;
using Lattix.Util.Device;
using Lattix.Util.Net.Services;
using Lattix.Util.Notifications;
using Lattix.Util.Text;

namespace Lattix.Support;

/// <summary>
/// The form in which players write to the support: checks what they have typed, sends it with the files that help, and says
/// how it went. A game derives its own form, which fills the values and chooses the files.
/// </summary>
public abstract partial class SupportManager : Component, IInjectOnLoad
{
    /// <summary>Posted by the form when a request has arrived and the player has read so.</summary>
    public const string SubmissionSuccessfulNotification = "SubmissionSuccessfulNotification";

    /// <summary>
    /// Null when no run is current. SubmitAsync compares it with its own source to learn whether a
    /// newer run or a cancellation has taken its place.
    /// </summary>
    private CancellationTokenSource? submission;
    /// <summary>
    /// Set by a click on send and cleared by whatever ends or abandons the attempt. While it is
    /// set, the send button and the privacy link do nothing.
    /// </summary>
    private bool submitting;

    /// <summary>Set with the form.</summary>
    public AbstractSupportStatusMessage Status { get; set; } = null!;

    public string EmailValue { get; set; } = "";

    public string NameValue { get; set; } = "";

    public string MessageValue { get; set; } = "";

    /// <summary>The name that players know.</summary>
    protected static string Game { get; set; } = "";

    /// <summary>Names the game to the support service.</summary>
    protected static string AppID { get; set; } = "";

    protected static string? RemoteRevision { get; set; }

    [InjectedProperty]
    public IAppSupportClient AppSupportClient { get; set; } = null!;

    [InjectedProperty]
    public SupportSettings Settings { get; set; } = null!;

    [InjectedProperty]
    public IStringFetcher Strings { get; set; } = null!;

    [InjectedProperty]
    public IThreadingUtil ThreadingUtil { get; set; } = null!;

    [InjectedProperty]
    public IAuthService AuthService { get; set; } = null!;

    [InjectedProperty]
    public IEnumerable<IdentityProvider> IdentityProviders { get; set; } = null!;

    /// <summary>The accounts that the player is signed in with, a line each.</summary>
    public static string GetLoginID(IEnumerable<IdentityProvider> providers) =>
        string.Join(
            '\n',
            providers
                .Where(static provider => provider is { Authenticated: true, IsAnonymous: false })
                .Select(static provider => provider.ProviderKey + provider.Identity)
        );

    /// <summary>The send button.</summary>
    public virtual void SubmitClicked()
    {
        if (submitting)
            return;

        submitting = true;
        try
        {
            if (FindMistake() is { } mistake)
            {
                // Released before the message appears, so that the player can correct the input
                // and send again.
                submitting = false;
                ShowResponseMessageWithoutCallback(mistake.Title, mistake.Body, "OK");
                return;
            }

            ShowProgress();
            // Not awaited. SubmitAsync is asynchronous and keeps its exceptions in its task, so
            // the catch below serves the input check and the progress message.
            AsyncUtil.FireAndForget(SubmitAsync());
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
            ReportProblemSubmitting(networkError: false, $"{failure.Message}\n{FindPlace(failure)}");
        }
    }

    public void PrivacyPolicyClicked()
    {
        if (submitting)
            return;

        LattixAnalyticsEvents.SupportPrivacyPolicyClicked();
        // The leading slash makes the path replace any path that the website address has.
        ApplicationUtils.OpenURL(new Uri(Settings.Website, "/privacy-policy/").AbsoluteUri);
    }

    /// <summary>The close button. A request that is under way goes on.</summary>
    public void CancelClicked()
    {
        SceneObject.IsActive = false;
        // The cancellation source is left untouched, so the running request continues, while a
        // form that is opened again can send at once.
        submitting = false;
    }

    public void HandleDismissal() => submitting = false;

    /// <summary>Sets <see cref="Game"/>, <see cref="AppID"/> and <see cref="RemoteRevision"/>.</summary>
    protected abstract void SetAppSpecificValues();

    /// <summary>Adds the files that help the support.</summary>
    protected abstract AppSupportSubmitRequest CreateAndAttachFilesToRequest(AppSupportSubmitRequest request);

    /// <summary>
    /// Runs on creation, so that game name and app ID are in place before a request is built.
    /// </summary>
    protected override void OnCreated() => SetAppSpecificValues();

    /// <summary>Called when the player has dismissed the confirmation.</summary>
    protected virtual void SubmissionSuccessful()
    {
        NotificationCenter.DefaultCenter.PostNotification(SubmissionSuccessfulNotification, this);
        // This class empties the fields only here, so after a failure or a cancellation the
        // player's text is still there for another attempt.
        EmailValue = NameValue = MessageValue = "";
        SceneObject.IsActive = false;
    }

    /// <summary>
    /// SubmitAsync sets networkError for an AppSupportRequestException only, and passes details
    /// only when the service has refused the request. With null details that line is left out of
    /// the message.
    /// </summary>
    protected virtual void ReportProblemSubmitting(bool networkError, string? details)
    {
        submitting = false;
        var body = networkError
            ? Strings.Get("support_manager_network_error_message_submission", "Please check your internet connection and try again.\n")
            : Strings.Get(
                "support_manager_internal_error_message_submission",
                "An internal error occurred while trying to submit your feedback.\n"
            );
        body += $"If this problem persists, please contact {Settings.SupportEmail} and we can help address your feedback.";
        if (details is not null)
            body += $"\nDetails: {details}";
        ShowResponseMessageWithoutCallback(
            Strings.Get("support_manager_error_title_submission", "Submission Error"),
            body,
            Strings.Get("ok", "OK")
        );
    }

    /// <summary>A request has arrived.</summary>
    protected virtual void SupportRequestSent() { }

    /// <summary>The first line of the stack trace, without the folders of the source file.</summary>
    private static string? FindPlace(Exception failure) => failure.StackTrace?.Split('\n')[0].Split('/')[^1];

    /// <summary>
    /// Returns the first mistake found, or null when the form may be sent. The player therefore
    /// sees one mistake at a time.
    /// </summary>
    private (string Title, string Body)? FindMistake()
    {
        // An empty address is allowed and means anonymous; CreateRequest then puts the placeholder
        // address in its place.
        if (EmailValue.Length > 0 && !StringUtil.IsValidEmail(EmailValue))
        {
            return Describe(
                "invalid_email",
                "Invalid email",
                "Please provide a valid email address, or leave the email field blank to remain anonymous."
            );
        }

        if (string.IsNullOrEmpty(MessageValue))
            return Describe("empty_message", "Empty message", "Please write a message to describe the issue.");
        // The limit itself is still allowed: 50,000 characters pass, 50,001 do not.
        if (MessageValue.Length > AppSupportSubmitRequest.MaxMessageLength)
            return DescribeLength("message", AppSupportSubmitRequest.MaxMessageLength);
        // For the name, the title is looked up as "support_manager_error_title_name_too_long". The
        // doubled braces in the body leave a {0} in the text, and the limit, 250, is passed along
        // as its value.
        if (NameValue.Length > AppSupportSubmitRequest.MaxNameLength)
            return DescribeLength("name", AppSupportSubmitRequest.MaxNameLength);
        if (EmailValue.Length > AppSupportSubmitRequest.MaxEmailLength)
            return DescribeLength("email", AppSupportSubmitRequest.MaxEmailLength);
        return null;

        (string, string) DescribeLength(string field, int limit) =>
            Describe(
                $"{field}_too_long",
                $"{StringUtil.CapitalizeFirstLetter(field)} too long",
                $"Please shorten the {field} length to {{0}} characters or less.",
                limit
            );

        (string, string) Describe(string key, string title, string body, params object?[] values) =>
            (Strings.Get($"support_manager_error_title_{key}", title), Strings.Get($"support_manager_error_message_{key}", body, values));
    }

    /// <summary>
    /// The only button of this message cancels the request, so CancelSubmission is its callback.
    /// </summary>
    private void ShowProgress() =>
        Status
            .SetContents(
                Strings.Get("support_manager_status_sending_request", "Sending Request"),
                Strings.Get("support_manager_status_please_wait", "Please wait..."),
                Strings.Get("cancel", "CANCEL"),
                CancelSubmission,
                useAffirmativeButton: false
            )
            .Show();

    private async Task SubmitAsync()
    {
        // The local variable stays with this run even when the field has moved on to another. The
        // finally block clears the field before the source is disposed, so CancelSubmission does
        // not meet a disposed one.
        using var own = submission = new CancellationTokenSource();

        // Logging is paused, so that the attached copies are complete.
        IssueManager.Instance.DisableLogging();
        try
        {
            // Stands inside the try, so that trouble with collecting files is reported to the
            // player like a failure to send.
            var request = CreateRequest();
            await AppSupportClient.SubmitRequestAsync(request, AppID, own.Token);
            // The client also returns normally after a cancellation, so only the token tells
            // whether thanks are due.
            if (!own.IsCancellationRequested)
                ShowSuccess();
        }
        catch (Exception failure) when (own.IsCancellationRequested)
        {
            Log.D($"The cancelled support request ended with: {failure.Message}");
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
            // Only a refusal by the service carries a message meant for the player; other failures
            // are logged in full above and shown without details.
            ReportProblemSubmitting(failure is AppSupportRequestException, (failure as AppSupportValidationException)?.Message);
        }
        finally
        {
            // EnableLogging throws when it is not on the main thread, so the await above has to
            // resume there. Calling it twice is harmless, because it removes its handler before
            // adding it.
            IssueManager.Instance.EnableLogging();

            // After a cancellation the next request may be under way already.
            if (submission == own)
            {
                submission = null;
                submitting = false;
            }
        }
    }

    private AppSupportSubmitRequest CreateRequest()
    {
        // The message is used twice: as the text, and as the subject, which WithSubject shortens
        // to at most 120 characters.
        var request = new AppSupportSubmitRequest()
            .WithDefaultValues(AuthService.UserId)
            .WithEmail(EmailValue.Length > 0 ? EmailValue : Settings.PlaceholderEmail)
            .WithName(NameValue)
            .WithGame(Game)
            .WithRemoteRevision(RemoteRevision)
            .WithMessage(MessageValue)
            .WithSubject(MessageValue)
            .WithLoginID(GetLoginID(IdentityProviders));
        // The derived form comes last, so it can replace values set above, and the object that it
        // returns is the one sent.
        return CreateAndAttachFilesToRequest(request);
    }

    private void CancelSubmission()
    {
        // Null when the run has already ended; then there is nothing to cancel or to count, and
        // only the flag is cleared.
        if (submission is not null)
        {
            submission.Cancel();
            // With the field cleared, the cancelled run no longer takes itself for the current one
            // and leaves the flag of a newer request alone when it ends.
            submission = null;
            LattixAnalyticsEvents.SupportRequestCancelledInProgress();
        }

        submitting = false;
    }

    private void ShowSuccess()
    {
        // A reply is promised only if the player has left an address.
        var body =
            EmailValue.Length > 0
                ? Strings.Get(
                    "support_manager_success_message_with_email",
                    "Your request has been submitted, and we will reply to you soon. If you have written in and have not received a reply from us, please double check your spam or junk email folders."
                )
                : Strings.Get("support_manager_success_message_no_email", "Your request has been submitted, and we will look at it soon.");
        Status
            .SetContents(
                Strings.Get("support_manager_success_title", "Thank you for your feedback"),
                body,
                Strings.Get("ok", "OK"),
                SubmissionSuccessful,
                useAffirmativeButton: true
            )
            .Show();
        // Called as soon as the message is up, whereas SubmissionSuccessful waits for the button.
        // It still runs inside the try of SubmitAsync, so an exception from an override would be
        // shown as a submission error.
        SupportRequestSent();
        LattixAnalyticsEvents.SupportRequestSent();
    }

    /// <summary>
    /// With a null callback the button only hides the message. The work is handed to the main
    /// thread, whichever thread reports.
    /// </summary>
    private void ShowResponseMessageWithoutCallback(string title, string body, string buttonText) =>
        ThreadingUtil.RunOnEngineMainThread(
            () => Status.SetContents(title, body, buttonText, null, useAffirmativeButton: true).Show(),
            immediate: true
        );
}
