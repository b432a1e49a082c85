/*
 * Handles logins, profile updates and lookups of other players. LogIn and Update write first and
 * then share Answer, which marks the player as seen, reads the row back and builds the reply from
 * it. Update creates a missing profile, whereas LogIn refuses a player who has none. A name goes
 * through Rename, whose result only affects the error fields of the reply and does not undo the
 * rest of the update.
 */
using System.Text.Json.Nodes;
using Lattix.Kelvra.Guilds.Api;

namespace PDLX.Server.Guilds;

/// <summary>Answers the requests about players' profiles.</summary>
internal static class ProfileRoutes
{
    public static readonly TimeSpan RenameCooldown = TimeSpan.FromDays(7);

    private const string FallbackName = "Player";
    private const int MaxNameLength = 20;
    private const int MaxBodyLength = 16 * 1024;

    /// <summary>Names that would pass for the staff in a chat.</summary>
    private static readonly string[] ReservedNames = ["Admin", "Moderator", "Support", "Marshal", "Ember Flats"];

    public static object LogIn(ServiceRequest request)
    {
        // Without a profile this changes no row, and GetProfile in Answer then refuses the
        // request.
        request.Db.Execute($"UPDATE guild_players SET logins = logins + 1 WHERE id = {request.Player}");
        return Answer(request, PlayerNameChangeResult.Success);
    }

    /// <summary>A refused name is a partial error: everything else is stored.</summary>
    public static object Update(ServiceRequest request)
    {
        if (request.BodyText.Length > MaxBodyLength)
            throw RefusalException.Invalid("The profile is too large.");

        var change = request.Body<ProfileChange>();
        // Read before the insert and kept as it was: null tells Rename that this is a first
        // update, which has no cooldown.
        var old = request.FindProfile(request.Player);
        if (old is null)
            request.AddProfile(request.Player, FallbackName);

        // These are stored together as one JSON value that replaces the old one. The cast drops
        // fractions, so an offset of 5.5 becomes 5.
        var details = new
        {
            change.Metadata,
            change.Platforms,
            change.CountryCode,
            change.LanguageCode,
            TimeZoneOffset = (int)change.TimeZoneOffset,
        };
        // A missing summary keeps the stored one. Logins rise to at least 1 because the upkeep
        // never removes inactive members whose count is 0.
        request.Db.Execute(
            $"UPDATE guild_players SET summary = coalesce({change.SummaryPlayerData}, summary), details = {details}, logins = max(logins, 1) WHERE id = {request.Player}"
        );
        var nameResult = Rename(request, old, change.PlayerName?.Trim());
        if (old?.Guild is { } guild)
            request.AnnounceChange(guild, except: request.Player);
        return Answer(request, nameResult);
    }

    /// <summary>
    /// Unknown ids give null, which OfType drops, so the list can be shorter than the one asked
    /// for.
    /// </summary>
    public static object LookUp(ServiceRequest request) =>
        new
        {
            playersAndGuilds = request
                .QueryList("authUserIDs")
                .Select(request.FindProfile)
                .OfType<Profile>()
                .Select(profile => new
                {
                    player = profile.Describe(),
                    guild = request.Describe(request.FindGuild(profile.Guild), forMember: false),
                })
                .ToList(),
        };

    private static PlayerNameChangeResult Rename(ServiceRequest request, Profile? old, string? name)
    {
        // An empty or unchanged name succeeds before the cooldown is looked at, so a client can
        // resend its current name with any update.
        if (string.IsNullOrEmpty(name) || name == old?.Name)
            return PlayerNameChangeResult.Success;
        if (name.Length > MaxNameLength)
            return PlayerNameChangeResult.NameTooLong;
        // The name needs a letter or digit, so "!!!" is refused. Reserved names are compared whole
        // and without case: "ADMIN" is refused, "Admin1" is not.
        if (name.Any(char.IsControl) || !name.Any(char.IsLetterOrDigit) || ReservedNames.Contains(name, StringComparer.OrdinalIgnoreCase))
            return PlayerNameChangeResult.NameNotAllowed;
        if (old?.NextRename > request.Now)
            return PlayerNameChangeResult.Cooldown;

        // The first name a player picks starts no cooldown, so it can be corrected at once; each
        // later change starts seven days.
        var nextRename = old is null ? DateTime.UnixEpoch : request.Now + RenameCooldown;
        request.Db.Execute($"UPDATE guild_players SET name = {name}, next_rename = {nextRename} WHERE id = {request.Player}");
        return PlayerNameChangeResult.Success;
    }

    private static object Answer(ServiceRequest request, PlayerNameChangeResult nameResult)
    {
        // Comes before the read so that the reply has the new last-seen time.
        request.MarkSeen(request.Player);
        var profile = request.GetProfile(request.Player);
        // The description becomes a JSON object so that keys can be added to it.
        var player = JsonNode.Parse(ServiceJson.Write(profile.Describe()))!;
        // A JSON node can have only one parent, so assigning it without a clone would throw. The
        // fields set after this loop replace any detail of the same key.
        foreach (var (key, value) in profile.Details ?? [])
            player[key] = value?.DeepClone();
        player["loginCount"] = profile.Logins;
        player["createdDateTime"] = profile.Created;
        player["nameChangeCooldownDurationTicks"] = RenameCooldown.Ticks;
        player["nextAvailableNameChangeDateTime"] = profile.NextRename;

        var isRefused = nameResult != PlayerNameChangeResult.Success;
        return new
        {
            player,
            guild = request.Describe(request.FindGuild(profile.Guild), forMember: true),
            appliedToGuild = request.Describe(request.FindGuild(profile.AppliedTo), forMember: false),
            partialError = isRefused,
            errorCode = isRefused ? (int)nameResult : 0,
            error = isRefused ? "The name was refused." : null,
        };
    }

    private sealed record ProfileChange(
        string? PlayerName = null,
        JsonObject? SummaryPlayerData = null,
        JsonObject? Metadata = null,
        string[]? Platforms = null,
        string? CountryCode = null,
        string? LanguageCode = null,
        double TimeZoneOffset = 0
    );
}
