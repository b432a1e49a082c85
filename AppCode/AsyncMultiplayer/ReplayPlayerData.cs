namespace PDLX.AsyncMultiplayer;

/// <summary>Who drove a recorded race, as other players see it.</summary>
public sealed record ReplayPlayerData
{
    public string? Name { get; set; }

    /// <summary>The player's pictures, as JSON.</summary>
    public string? Avatar { get; set; }

    public int Level { get; set; }

    public int Rank { get; set; }

    public string? GuildName { get; set; }

    public string? GuildLogo { get; set; }
}
