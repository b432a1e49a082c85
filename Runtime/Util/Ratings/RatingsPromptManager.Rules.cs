/*
 * Decides whether the rating prompt may appear, from past answers, showing times, session lengths
 * and the configuration. ShouldShowRatingsPrompt joins the timing rules with the delegate's, then
 * with popupCanBeShown, the verdict kept for the session. After an answer, one rule waits in play
 * time and another in clock time. Refusals go through Fail, which hands the reason to the caller.
 */
using Lattix.GameData;
using Lattix.Util.Device;

namespace Lattix.Util.Ratings;

/// <summary>The rules for showing the prompt. Each reports why it forbids it.</summary>
public sealed partial class RatingsPromptManager
{
    public bool ShouldShowRatingsPrompt()
    {
        // The delegate is asked every time, even when another rule already forbids the prompt.
        var isDue =
            CanShowThisYear(out _)
            & SufficientSessionTimeElapsed(out _)
            & SufficientRealtimeHasElapsed(out _)
            & RatingsPromptDelegate.ShouldShowPrompt(out _)
            & config.Enabled;
        // Worked out at the first request and then kept, until ResetAlreadyShownThisSession clears
        // it. Showing a prompt sets it to false, which holds back further prompts that are not
        // forced.
        popupCanBeShown ??= BuildInfo.Store.CanOpenStore() && CanShowPopupForThisVersion(out _);
        return isDue && popupCanBeShown.Value;
    }

    public bool CanShowThisYear(out string? whyNot)
    {
        whyNot = null;
        // A limit of 0 means no limit.
        if (config.MaxPromptsPerYear == 0)
            return true;

        var yearAgo = timeSource.BestGuessCurrentDateTime.AddYears(-1);
        // Does not alter the count below, since only times before yearAgo are dropped.
        ForgetShowingsBefore(yearAgo);
        var count = lastShownTimes.Count(time => time > yearAgo);
        return count < config.MaxPromptsPerYear
            || Fail($"Shown too many times this year: {config.MaxPromptsPerYear} <= {count}", out whyNot);
    }

    public bool SufficientSessionTimeElapsed(out string? whyNot)
    {
        whyNot = null;
        var (current, total) = (timeSource.AppCurrentSessionTime, timeSource.AppTotalSessionTime);
        if (TimeSpan.FromSeconds(config.MinCurrentSessionTime) is var shortest && current < shortest)
            return Fail($"session too short: {current} < {shortest}", out whyNot);
        if (TimeSpan.FromSeconds(config.MinTotalSessionTime) is var least && total < least)
            return Fail($"total time too short: {total} < {least}", out whyNot);
        // After "no" the wait runs in real time, so SufficientRealtimeHasElapsed handles it.
        if (string.IsNullOrWhiteSpace(LastResponse) || LastResponse == ResponseNo)
            return true;

        var delay = TimeSpan.FromSeconds(LastResponse == ResponseOK ? config.SessionTimeDelaySecondsAfterRate : GetDelayAfterLater());
        // A delay of 0 means never asking again after this answer, not asking at once.
        if (delay <= TimeSpan.Zero)
            return Fail($"later display disabled for response {LastResponse}", out whyNot);

        var elapsed = total - LastSessionTimePromptWasShown;
        return elapsed >= delay
            || Fail($"insufficient time since last response: response = {LastResponse}; {elapsed} <= {delay}", out whyNot);
    }

    public bool SufficientRealtimeHasElapsed(out string? whyNot)
    {
        whyNot = null;
        if (string.IsNullOrEmpty(LastResponse))
            return true;
        // Max below throws on an empty list, so this check must come first.
        if (lastShownTimes.Count == 0)
            return Fail($"No last shown times set but response is {LastResponse}", out whyNot);

        var elapsed = timeSource.BestGuessCurrentDateTime - lastShownTimes.Max();
        if (LastResponse == ResponseNo)
        {
            // Here too 0 means never again, matching HandleRateResponse, which then blocks the
            // prompt for good.
            if (config.DelayAfterNo == 0)
                return Fail("prompt permanently disabled", out whyNot);

            var delay = TimeSpan.FromSeconds(config.DelayAfterNo);
            return elapsed >= delay || Fail($"insufficient real time elapsed since last \"No\" response: {elapsed} <= {delay}", out whyNot);
        }

        var delayAfterRate = TimeSpan.FromSeconds(config.RealTimeDelaySecondsAfterRate);
        // "Later" needs no real time; its wait is counted in session time.
        return LastResponse != ResponseOK
            || elapsed >= delayAfterRate
            || Fail($"Insufficient real time elapsed since last \"OK\" response. {elapsed} < {delayAfterRate}", out whyNot);
    }

    public bool CanShowPopupForThisVersion(out string? whyNot)
    {
        whyNot = null;
        if (Preferences.GetString(DontShowAgainKey) == True)
            return Fail("Chose don't show again", out whyNot);

        // The stored version is written once a version has collected enough "ok" or "no" answers,
        // so a new version lifts this block.
        var (rated, current) = (Preferences.GetString(LastRatedVersionKey), World.Current.Platform.AppVersion);
        return rated != current || Fail($"Versions are the same: {rated} == {current}", out whyNot);
    }

    /// <summary>Leaves out what <see cref="CanShowPopupForThisVersion"/> tells.</summary>
    public bool PopupsAllowedThisSession(out string? whyNot)
    {
        whyNot = null;
        return popupCanBeShown == true
            || !CanShowPopupForThisVersion(out _)
            || Fail(BuildInfo.Store.CanOpenStore() ? "Already shown this session" : "Can't open app store", out whyNot);
    }

    private static bool Fail(string reason, out string? whyNot)
    {
        whyNot = reason;
        return false;
    }

    private int GetDelayAfterLater()
    {
        var delays = config.PerRequestSessionDelaySecondsAfterLater;
        // Each "later" moves one delay further and the last one repeats: with 3 delays, the 2nd
        // answer takes index 1 and the 5th takes index 2. Without delays or answers the result is
        // 0, which the caller treats as a refusal.
        return Math.Min(TimesRespondedLater, delays.Length) is > 0 and var request ? delays[request - 1] : 0;
    }

    /// <summary>Keeps the latest of them, and as many times as the delays need.</summary>
    private void ForgetShowingsBefore(DateTime date)
    {
        // Relies on the oldest time being first. It is -1 when none is older than the date, and
        // then nothing is removed.
        var latest = lastShownTimes.FindLastIndex(time => time < date);
        // With 10 times, 3 delays and latest at index 6, both limits are 6, so 4 times remain.
        // Only the list in memory shrinks; storage follows at the next StoreLastShownTimes.
        var surplus = Math.Min(latest, lastShownTimes.Count - config.PerRequestSessionDelaySecondsAfterLater.Length - 1);
        if (surplus > 0)
            lastShownTimes.RemoveRange(0, surplus);
    }
}
