namespace Lattix.Kelvra.Guilds.Api;

// The answers of the guild service, under its names.

public sealed class LoginInfo
{
    public LoggedInPlayerData player { get; set; } = new();

    /// <summary>The closed guild that has not yet decided on the player's request.</summary>
    public GuildData? appliedToGuild { get; set; }

    public GuildData? guild { get; set; }
}

public sealed class AvailableGuildsInfo
{
    public List<GuildData> guilds { get; set; } = [];

    public string searchResultID { get; set; } = "";

    /// <summary>0 on the last page.</summary>
    public int nextIndex { get; set; }
}

public sealed class GuildResponseInfo
{
    /// <summary>What anybody may see of the guild.</summary>
    public GuildData? guildSurfaceInfo { get; set; }

    /// <summary>The full record, which only members get.</summary>
    public GuildData? guild { get; set; }
}

public sealed class GetPlayersResponse
{
    public List<PlayerAndGuildData> playersAndGuilds { get; set; } = [];
}

public sealed class PlayerAndGuildData
{
    public GuildPlayerData player { get; set; } = new();

    public GuildData? guild { get; set; }
}

/// <summary>A member's purchase that brings the whole guild something.</summary>
public sealed class PurchasePerkInfo
{
    public string guildID { get; set; } = "";

    public string authUserID { get; set; } = "";

    public string purchaserName { get; set; } = "";

    public DateTime purchaseDateTime { get; set; }

    public List<string> perks { get; set; } = [];
}

/// <summary>The values from 1001 on are the codes of the service's partial errors.</summary>
public enum PlayerNameChangeResult
{
    Success = 1,
    UnknownError = 2,
    Cooldown = 1001,
    NameTooLong = 1002,
    NameNotAllowed = 1003,
}
