using Engine.Platform;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Chat;

namespace Lattix.GameData;

/// <summary>What a developer can change in a running build from the console.</summary>
public interface IConstants
{
    /// <summary>The game clock.</summary>
    DateTime Now { get; }

    /// <summary>Puts the game clock on the clock of the device, moved by <see cref="LocalTimeSecondsOffset"/>.</summary>
    bool UseLocalTime { get; set; }

    Reachability? OverrideReachability { get; set; }

    /// <summary>Comma-separated devices that the consent service treats as test devices.</summary>
    string? TestPrivacyDeviceID { get; set; }

    bool TestATT { get; set; }

    double LocalTimeSecondsOffset { get; set; }

    bool LogLocalNotifications { get; set; }

    /// <summary>Lets remote configuration apply its test values.</summary>
    bool UseBackendTestParams { get; set; }

    int RemoteConfigFetcherArtificialDelaySeconds { get; set; }

    bool DisallowUpdatePrompt { get; set; }

    bool ForceForcedUpdatePrompt { get; set; }

    bool UseSDKDebugLogging { get; set; }

    bool SandboxPurchaseVerification { get; set; }

    bool DeliverRewardWithoutPaidEvent { get; set; }

    GuildStatus? GuildServiceStateOverride { get; set; }

    ChatStatus? CurrentChatStatusOverride { get; set; }

    /// <summary>Above zero it replaces the refresh interval of the leaderboards.</summary>
    TimeSpan LeaderboardRefreshIntervalOverride { get; set; }

    /// <summary>Above 0 it is the rank that the leaderboards report for the player.</summary>
    int LeaderboardRankOverride { get; set; }
}
