/*
 * Reports launch, referrer, tracking consent, achievements, chat reactions, update prompts and
 * support requests. Events meant for the backend alone go straight to BackendEvents. Those with
 * another target pass through the private Send, which wraps name and parameters for
 * AnalyticsManager.LogEvent and also serves the ad and economy events. AppLaunchStarted is the one
 * method here that changes stored data, because it raises the session count.
 */
using Engine.Json;
using Lattix.Util.Updates;

namespace Lattix.Analytics;

/// <summary>The framework's catalogue of analytics events and user properties. This file holds launch, prompts and support.</summary>
public static partial class LattixAnalyticsEvents
{
    public static void AppLaunchStarted()
    {
        // Comes before the event, so the session count property is already up to date when the
        // launch is reported.
        IncrementSessionCount();
        BackendEvents.Send("App Launch Started");
    }

    public static void LoadingScreenShown() => BackendEvents.Send("Loading Screen Shown");

    public static void AppSuccessfullyLaunched() => BackendEvents.Send("App Successfully Launched");

    /// <param name="formatted">Source and medium of the campaign that led to the installation.</param>
    /// <param name="referrer">The store's full referrer; may be empty.</param>
    public static void SetReferrer(string formatted, string referrer)
    {
        BackendEvents.Send("Set Referrer", new() { ["value"] = formatted });
        // An empty referrer sends no second event, but the formatted value has gone out in either
        // case.
        if (referrer.Length > 0)
            BackendEvents.Send("Set Full Referrer", new() { ["value"] = referrer });
    }

    public static void ATTStatusChanged(bool authorized) => BackendEvents.Send("ATT Status Changed", new() { ["Authorized"] = authorized });

    public static void DisabledAnalytics() => BackendEvents.Send("Analytics Disabled");

    /// <summary>
    /// Sent twice because the two receivers expect different event and parameter names; a change to
    /// one has to be made separately for the other.
    /// </summary>
    public static void UnlockedAchievement(string achievementID)
    {
        Send(AnalyticsTarget.Attribution, "af_achievement_unlocked", new() { ["af_achievement_id"] = achievementID });
        BackendEvents.Send("unlock_achievement", new() { ["achievement_id"] = achievementID });
    }

    /// <summary>
    /// The flag selects the event name and is not sent as a parameter.
    /// </summary>
    public static void ChatReactionUpdated(bool added, string channelID, string reactionID) =>
        BackendEvents.Send(
            added ? "Chat Reaction Added" : "Chat Reaction Removed",
            new() { ["channelID"] = channelID, ["reactionID"] = reactionID }
        );

    public static void NewUpdatePromptShown(bool force, string? newVersion) =>
        BackendEvents.Send("New Update Prompt Shown", new() { ["force"] = force, ["newVersion"] = newVersion });

    public static void NewUpdatePromptResponse(UpdateManager.UpdatePromptResult result)
    {
        // These texts are what the backend receives, independent of the enum's member names.
        // Support is no answer to this prompt and would be reported as "unknown", like a result
        // added later.
        var answer = result switch
        {
            UpdateManager.UpdatePromptResult.Update => "update",
            UpdateManager.UpdatePromptResult.Later => "later",
            UpdateManager.UpdatePromptResult.Dismiss => "dismiss",
            _ => "unknown",
        };
        BackendEvents.Send("New Update Prompt Result", new() { ["result"] = answer });
    }

    public static void UpdateFeedbackPromptShown(string versionNumber) =>
        BackendEvents.Send("Update Feedback Prompt Shown", new() { ["versionNumber"] = versionNumber });

    public static void UpdateFeedbackPromptResponse(UpdateManager.UpdatePromptResult result)
    {
        // This prompt offers support instead of an update, so Update and Later fall to "unknown"
        // here.
        var answer = result switch
        {
            UpdateManager.UpdatePromptResult.Support => "support",
            UpdateManager.UpdatePromptResult.Dismiss => "dismiss",
            _ => "unknown",
        };
        BackendEvents.Send("Update Feedback Prompt Result", new() { ["result"] = answer });
    }

    public static void SupportPrivacyPolicyClicked() => BackendEvents.Send("Privacy Policy Clicked");

    public static void SupportRequestCancelledInProgress() => BackendEvents.Send("Support Request Cancelled In Progress");

    public static void SupportRequestSent() => BackendEvents.Send("Support Request Sent");

    /// <summary>
    /// The target decides who receives the event. Use it where attribution or all targets are
    /// meant.
    /// </summary>
    private static void Send(AnalyticsTarget target, string name, JsonMap parameters) =>
        AnalyticsManager.LogEvent(new EventParameters(target, name, parameters));
}
