namespace Lattix.Util.Net.Services.Tournaments;

/// <summary>The reasons for which the tournament service refuses a request.</summary>
public static class TournamentErrorCodes
{
    public const int NotFound = 10;
    public const int GuildNotFound = 11;
    public const int RunNotFound = 12;
    public const int GuildNotInTournament = 13;
    public const int NotAllowed = 14;
    public const int NotStarted = 20;
    public const int NotActive = 30;
    public const int GuildAlreadyRegistered = 31;
    public const int UserNotFound = 40;
    public const int RegistrationClosed = 51;
    public const int RunInvalidState = 71;
    public const int RunInvalidToken = 72;
    public const int RunMismatch = 73;
    public const int NoValidGuild = 74;
    public const int NoPermission = 75;
    public const int Banned = 76;
    public const int ScoreInvalid = 100;
    public const int MetadataTooBig = 110;
    public const int RunDataTooBig = 111;
    public const int PreviewTooBig = 112;
    public const int NoSocialIdentity = 200;
}
