namespace Lattix.Util.Net.Services.Tournaments;

/// <summary>A player's run, under the service's names.</summary>
public class TournamentRunIdentifier
{
    /// <summary>Entitles to pause the run; every resume makes a new one.</summary>
    public string runToken { get; init; } = "";

    public string runID { get; init; } = "";
}

public sealed class ResumeTournamentResponseData<TData> : TournamentRunIdentifier
{
    /// <summary>What the run was paused with.</summary>
    public TData? runData { get; init; }
}
