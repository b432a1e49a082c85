/*
 * Keeps a developer's overrides as plain settable properties and computes the game clock from two
 * of them. With UseLocalTime set, Now is the device's clock in UTC moved by
 * LocalTimeSecondsOffset; otherwise it is the estimate of TimeUtil. Now has no setter, so a save
 * slot keeps the two inputs and not the time itself.
 */
using Engine.Platform;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Chat;
using Lattix.Util.Time;

namespace Lattix.GameData;

/// <summary>The framework's tweakable constants. A game derives from this class and adds its own.</summary>
public class DefaultGameplayConfigurationConstants : IConstants
{
    private static readonly DateTimeOffset LatestTime = new(9000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public virtual DateTime Now =>
        UseLocalTime ? World.Time.GetUtcNow().UtcDateTime.AddSeconds(LocalTimeSecondsOffset) : TimeUtil.BestGuessCurrentDateTime;

    public bool UseLocalTime { get; set; }

    public Reachability? OverrideReachability { get; set; }

    public string? TestPrivacyDeviceID { get; set; }

    public bool TestATT { get; set; }

    /// <summary>Keeps the clock between the years 1970 and 9000: outside the calendar every reader would throw, also after a restart.</summary>
    public double LocalTimeSecondsOffset
    {
        get;
        set
        {
            // The bounds are distances from the present moment: if the clock stood at 2 January
            // 1970, 00:00 UTC, the earliest offset would be -86400. Infinite values end at a
            // bound, but Math.Clamp would let NaN through, and AddSeconds rejects it, so NaN
            // becomes 0.
            var now = World.Time.GetUtcNow();
            var (earliest, latest) = ((DateTimeOffset.UnixEpoch - now).TotalSeconds, (LatestTime - now).TotalSeconds);
            field = double.IsNaN(value) ? 0.0 : Math.Clamp(value, earliest, latest);
        }
    }

    public bool LogLocalNotifications { get; set; }

    public bool UseBackendTestParams { get; set; }

    public int RemoteConfigFetcherArtificialDelaySeconds { get; set; }

    public bool DisallowUpdatePrompt { get; set; }

    public bool ForceForcedUpdatePrompt { get; set; }

    public bool UseSDKDebugLogging { get; set; }

    public bool SandboxPurchaseVerification { get; set; }

    public bool DeliverRewardWithoutPaidEvent { get; set; }

    public GuildStatus? GuildServiceStateOverride { get; set; }

    public ChatStatus? CurrentChatStatusOverride { get; set; }

    public TimeSpan LeaderboardRefreshIntervalOverride { get; set; }

    public int LeaderboardRankOverride { get; set; }
}
