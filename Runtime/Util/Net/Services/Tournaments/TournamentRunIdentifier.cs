using Engine.Json;
using Lattix.Util.Collections;

namespace Lattix.Util.Net.Services.Tournaments;

/// <summary>A player's run. The fields bear the service's names.</summary>
[SuppressMessage("Style", "IDE0044", Justification = "The deserialiser skips read-only fields.")]
public class TournamentRunIdentifier(string runToken, string runID)
{
    private string runToken = runToken;
    private string runID = runID;

    public TournamentRunIdentifier()
        : this("", "") { }

    public TournamentRunIdentifier(string json)
        : this(JsonText.TryParseMap(json)) { }

    private TournamentRunIdentifier(JsonMap? json)
        : this(json.GetStringValue(nameof(runToken)) ?? "", json.GetStringValue(nameof(runID)) ?? "") { }

    /// <summary>Authorises pausing the run; every resume issues a new one.</summary>
    public string RunToken => runToken;

    public string RunID => runID;
}

[SuppressMessage("Style", "IDE0044", Justification = "The deserialiser skips read-only fields.")]
public sealed class ResumeTournamentResponseData<TData>(string runID, string runToken, TData? runData)
    : TournamentRunIdentifier(runToken, runID)
{
    private TData? runData = runData;

    public ResumeTournamentResponseData()
        : this("", "", default) { }

    /// <summary>What the run was paused with.</summary>
    public TData? RunData => runData;
}
