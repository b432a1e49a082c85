/*
 * Publishes facts about the player and the installation as text properties through
 * AnalyticsManager.SetVariable. The setters keep nothing themselves, so callers pass the full
 * current value each time. The session count is the exception: it is stored in the preferences and
 * raised by IncrementSessionCount, which AppLaunchStarted calls.
 */
using Lattix.Analytics.Hosted;
using Lattix.Consent;
using Lattix.Saving;
using Lattix.Util.Text;

namespace Lattix.Analytics;

// User properties. Only the hosted service receives them.
public static partial class LattixAnalyticsEvents
{
    /// <summary>
    /// Names the stored preference, the user property and the crash reporter key alike. Changing it
    /// would leave the count stored so far behind.
    /// </summary>
    private const string SessionCountProperty = "Session Count";
    private const string CurrencySuffix = "_currency";

    public static void SetLevel(int level) => AnalyticsManager.SetVariable("Level", $"{level}");

    public static void SetGamesPlayed(int count) => AnalyticsManager.SetVariable("Games Played", $"{count}");

    public static void SetLastPurchaseDate(string date) => AnalyticsManager.SetVariable("Last Purchase Date", date);

    public static void SetTestUser(bool isTestUser) => AnalyticsManager.SetVariable("Test User", isTestUser ? "true" : "");

    public static void SetCheaterType(string? type) =>
        AnalyticsManager.SetVariable("Cheater Type", string.IsNullOrWhiteSpace(type) ? "" : type);

    public static void SetAppVersion(string version) => AnalyticsManager.SetVariable("App Version", version);

    public static void SetCurrency(CurrencyType type, int amount)
    {
        // The type name is shortened before the suffix is added, so the 9 characters of
        // "_currency" survive whole. With a limit of 24, for example, 15 characters of the name
        // remain. Currencies that agree up to the cut would share one property.
        var name = type.ToString().ToLowerInvariant().MaxSubstring(BackendAnalytics.MaxUserPropertyNameLength - CurrencySuffix.Length);
        AnalyticsManager.SetVariable(name + CurrencySuffix, $"{amount}");
    }

    public static void SetVerifiedPurchaseCount(int count) => AnalyticsManager.SetVariable("Purchase Count", $"{count}");

    public static void SetATTStatus(ATTrackingManagerAuthorizationStatus status) =>
        AnalyticsManager.SetVariable("ATT Status", status.ToString());

    public static void SetInstallationID(string installationID) => AnalyticsManager.SetVariable("Installation ID", installationID);

    public static void SetUsername(string username) => AnalyticsManager.SetVariable("Username", username);

    /// <summary>How often the game has been launched on this device.</summary>
    public static int GetSessionCount() => World.Current.Preferences.GetInt(SessionCountProperty);

    /// <summary>
    /// Call it once per launch, as each call counts as a session.
    /// </summary>
    public static void IncrementSessionCount()
    {
        var count = GetSessionCount() + 1;
        // Stored before it is reported, so GetSessionCount already includes the running session
        // from here on.
        World.Current.Preferences.Set(SessionCountProperty, count);
        AnalyticsManager.SetVariable(SessionCountProperty, $"{count}");
        CrashReporter.SetCustomKey(SessionCountProperty, $"{count}");
    }
}
