/*
 * Gives names to the numeric codes that CohortisGuildAPIException carries, so that callers can
 * tell one refusal from another.
 */
namespace Lattix.Kelvra.Guilds.Api;

/// <summary>The error codes of the guild service.</summary>
public static class CohortisReasonCodes
{
    public const int NetworkError = 4;
    public const int PlayerNotFound = 10;
    public const int GuildNotFound = 11;
    public const int TargetPlayerNotInGuild = 12;
    public const int OtherPlayerNotFound = 13;
    public const int FriendNotFound = 14;
    public const int NoGuildSearchResultsAvailable = 15;
    public const int PlayerAlreadyInGuild = 30;
    public const int AlreadyAFriend = 31;
    public const int PlayerNotInGuild = 32;
    public const int PlayerAlreadyApplicantInGuild = 33;
    /// <summary>
    /// Also thrown locally by MaintenanceGuildAPIService, and reported by the exception as its
    /// MaintenanceCode.
    /// </summary>
    public const int MaintenanceMode = 40;
    public const int AppVersionNotSupported = 60;
    public const int NotSupportedInProduction = 70;
    public const int NoPermission = 71;
    public const int NotMemberOfGuild = 72;
    public const int NotApplicantOfGuild = 73;
    public const int PlayerIsBanned = 74;
    public const int GuildFull = 80;
    public const int GuildNameTooLong = 81;
    /// <summary>
    /// The name codes 82 to 84 are separate from 1001 to 1003 in PlayerNameChangeResult, which a
    /// profile update returns instead of throwing.
    /// </summary>
    public const int PlayerNameTooLong = 82;
    public const int PlayerNameNotAllowed = 83;
    public const int PlayerNameCooldown = 84;
}
