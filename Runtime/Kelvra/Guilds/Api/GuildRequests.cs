using Engine.Json;

namespace Lattix.Kelvra.Guilds.Api;

/// <summary>Creates or changes the player's profile. Values that are null are not sent.</summary>
public sealed class PlayerInfoRequest
{
    public string? vornickDeviceID { get; set; }

    public string? vornickGlobalID { get; set; }

    public string? playerName { get; set; }

    public JsonMap? summaryPlayerData { get; set; }

    public JsonMap? metadata { get; set; }

    public List<string>? platforms { get; set; }

    /// <summary>The country as two letters.</summary>
    public string? countryCode { get; set; }

    /// <summary>The language as three letters.</summary>
    public string? languageCode { get; set; }

    /// <summary>Hours ahead of UTC.</summary>
    public double timeZoneOffset { get; set; }
}

/// <summary>Creates or changes a guild; see the members of <see cref="GuildData"/>.</summary>
public sealed class GuildInfoRequest
{
    public string? name { get; set; }

    public bool isOpen { get; set; }

    public JsonMap? metadata { get; set; }

    public int memberMaxInactiveDays { get; set; }
}
