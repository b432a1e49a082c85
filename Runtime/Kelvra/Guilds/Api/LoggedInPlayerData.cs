using Engine.Json;

namespace Lattix.Kelvra.Guilds.Api;

/// <summary>The local player's record, with the extra fields of the login response.</summary>
public sealed class LoggedInPlayerData : GuildPlayerData
{
    public int loginCount { get; set; }

    public DateTime createdDateTime { get; set; }

    public JsonMap? metadata { get; set; }

    public string[]? platforms { get; set; }

    public string? countryCode { get; set; }

    public string? languageCode { get; set; }

    /// <summary>Hours ahead of UTC.</summary>
    public int timeZoneOffset { get; set; }

    public bool isTester { get; set; }

    public TimeSpan nameChangeCooldownDurationTicks { get; set; }

    public DateTime nextAvailableNameChangeDateTime { get; set; }
}
