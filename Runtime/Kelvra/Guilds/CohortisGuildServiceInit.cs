/*
 * Supplies the profile for a login and records its outcome. CreateNewUser builds the request from
 * the current properties, so SetPlayerName has to come before it to have an effect.
 * FinishAuthentication then marks the login as done and sets up the leaderboards, while
 * AuthenticationFailed only clears the mark.
 */
using Engine.Json;
using Lattix.IDs;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Util.Device;

namespace Lattix.Kelvra.Guilds;

/// <summary>Logs in with a profile of this device. A game derives from it to supply its player's name and summary.</summary>
public class CohortisGuildServiceInit(IGuildService guildService) : ICohortisGuildServiceInit
{
    /// <summary>
    /// Follows CanCreateProfile, so overriding that one property switches both unless this one is
    /// overridden too.
    /// </summary>
    public virtual bool CanAuthenticate => CanCreateProfile;

    public virtual bool CanCreateProfile => true;

    public bool Authenticated { get; private set; }

    public virtual string? PlayerName { get; set; } = "";

    public virtual JsonMap? SummaryPlayerData => [];

    public virtual TimeSpan LeaderboardRefreshInterval => TimeSpan.FromMinutes(5);

    public virtual int MaxLeaderboardSize => 100;

    protected IGuildService GuildService { get; } = guildService;

    public virtual PlayerInfoRequest? CreateNewUser() =>
        new()
        {
            vornickDeviceID = VornickIDs.VornickDeviceID,
            vornickGlobalID = VornickIDs.VornickGlobalID,
            playerName = PlayerName,
            summaryPlayerData = SummaryPlayerData,
            metadata = [],
            platforms = [PlatformUtil.GetPlatformString()],
            countryCode = MobileCurrentRegion.GetCurrentRegionTwoLetterISOCode(),
            languageCode = MobileCurrentRegion.GetCurrentCulture().ThreeLetterISOLanguageName,
            timeZoneOffset = World.Time.LocalTimeZone.BaseUtcOffset.TotalHours,
        };

    public virtual void SetPlayerName(string name) => PlayerName = name;

    public virtual void FinishAuthentication()
    {
        // Set before the leaderboards, so an override of InitializeLeaderboard already sees the
        // login as done.
        Authenticated = true;
        InitializeLeaderboard();
    }

    public virtual void AuthenticationFailed(int code, string error) => Authenticated = false;

    protected virtual void InitializeLeaderboard()
    {
        GuildService.LeaderboardManager.Initialize(MaxLeaderboardSize, LeaderboardRefreshInterval);
        Log.D("Cohortis authentication success");
    }
}
