/*
 * Keeps the times of past prompts as a stored JSON list of binary dates, and lifts or fakes the
 * state that blocks the prompt. Changes are made to the list in memory, then StoreLastShownTimes
 * writes all of it. Lifting a version or permanent block also clears popupCanBeShown, so that
 * ShouldShowRatingsPrompt decides afresh.
 */
using Engine.Json;

namespace Lattix.Util.Ratings;

/// <summary>The stored state, and developer overrides for it.</summary>
public sealed partial class RatingsPromptManager
{
    /// <summary>As they are stored; none when that cannot be read.</summary>
    public List<DateTime> GetLastShownTimes()
    {
        try
        {
            // Built inside the try because FromBinary throws on a number that is no valid date.
            // Entries that are not whole numbers are dropped.
            return [.. (JsonText.TryParseList(Preferences.GetString(LastShownTimesKey)) ?? []).OfType<long>().Select(DateTime.FromBinary)];
        }
        catch (ArgumentException)
        {
            return [];
        }
    }

    public void SetLastShownTime()
    {
        lastShownTimes.Add(timeSource.BestGuessCurrentDateTime.ToUniversalTime());
        // Drops the oldest from the front: 31 times lose one, 30 or fewer lose none.
        lastShownTimes.RemoveRange(0, Math.Max(0, lastShownTimes.Count - MaxLastShownTimesStored));
        StoreLastShownTimes();
    }

    public void ResetLastShownTimes()
    {
        lastShownTimes.Clear();
        // An answer remembered without any times would make SufficientRealtimeHasElapsed refuse.
        LastResponse = null;
        StoreLastShownTimes();
    }

    public void OffsetLastShownTimes(TimeSpan span)
    {
        lastShownTimes = [.. lastShownTimes.Select(time => time + span)];
        StoreLastShownTimes();
    }

    public void ResetDisallowPopupsInThisVersion()
    {
        ResetAlreadyShownThisSession();
        Preferences.Delete(ShowingsThisVersionKey);
        Preferences.Delete(LastRatedVersionKey);
    }

    public void ResetAlreadyShownThisSession() => popupCanBeShown = null;

    public void ResetDisallowPopupForever()
    {
        ResetAlreadyShownThisSession();
        // DisallowForever sets both keys, so both must go.
        Preferences.Delete(LastRatedVersionKey);
        Preferences.Delete(DontShowAgainKey);
    }

    /// <summary>As if the player had been asked and had given this answer.</summary>
    public void TestFakeResponse(string rate)
    {
        // Takes the real path: "ok" also opens the store.
        RecordShowing();
        HandleRateResponse(rate);
    }

    /// <summary>As if an earlier version had been rated.</summary>
    public void TestVersionReset() => Preferences.Set(LastRatedVersionKey, "0.0");

    private void StoreLastShownTimes()
    {
        Preferences.Set(LastShownTimesKey, JsonText.Write(lastShownTimes.ConvertAll(static time => (object?)time.ToBinary())));
        Preferences.Save();
    }
}
