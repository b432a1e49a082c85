namespace PDLX.Teams;

/// <summary>The team that the player belongs to.</summary>
public interface ICurrentTeam
{
    /// <summary>Null without a team.</summary>
    string? Name { get; }
}
