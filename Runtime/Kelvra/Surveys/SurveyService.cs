/*
 * Sends a survey along two routes: an analytics event on the first attempt, and a support request
 * only if the e-mail question has an answer. Initialize must run first, because the app's name and
 * ID go into the support request.
 */
using Lattix.Analytics;
using Lattix.Saving.Identities;
using Lattix.Util.Net.Services;

namespace Lattix.Kelvra.Surveys;

/// <summary>Reports survey answers to analytics and, when the player has left an e-mail address, to the support.</summary>
public sealed class SurveyService(
    IEnumerable<IdentityProvider> identityProviders,
    IAppSupportClient supportClient,
    IAnalytics analytics,
    IAuthService authService
)
{
    private (string Name, string ID)? app;

    /// <param name="surveyUrlPrefix">When given, the content system finds surveys under it.</param>
    public void Initialize(string appName, string appID, string? surveyUrlPrefix)
    {
        // A repeated call is logged but still takes effect: the new name and ID replace the old
        // ones.
        if (app is not null)
            Log.E("Reinitializing Survey Service");

        app = (appName, appID);
        if (surveyUrlPrefix is not null)
            World.Current.Content.Locators.Add(new ContentSurveyLocator(surveyUrlPrefix));
    }

    /// <param name="isRetry">A retry repeats only the support request.</param>
    public async Task SendSurveyResponseAsync(SurveyResponse response, bool isRetry, CancellationToken cancellation = default)
    {
        var (appName, appID) = app ?? throw new InvalidOperationException("Survey service not initialized");
        // Logged before the e-mail check, so answers without an address count too. If the
        // submission below throws, the caller can try again with isRetry set, and the event is not
        // counted twice.
        if (!isRetry)
            analytics.LogEvent(response.GetEventParameters());

        var email = response.GetResponse(SurveyQuestion.EmailAddress);
        if (string.IsNullOrWhiteSpace(email))
            return;

        // Address and name travel in their own fields and are therefore taken out of the message
        // text.
        var request = new AppSupportSubmitRequest()
            .WithDefaultValues(authService.UserId)
            .WithEmail(email)
            .WithName(response.GetResponse(SurveyQuestion.Name))
            .WithGame(appName)
            .WithMessage(response.Except(SurveyQuestion.EmailAddress, SurveyQuestion.Name).ToString())
            .WithSubject($"Survey response - {response.Request.SurveyID}")
            .WithLoginID(SupportManager.GetLoginID(identityProviders));
        await supportClient.SubmitRequestAsync(request, appID, cancellation);
    }
}
