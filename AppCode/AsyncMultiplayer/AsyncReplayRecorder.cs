using PDLX.Gameplay.Cars;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;

namespace PDLX.AsyncMultiplayer;

/// <summary>Records the player's races, so that others can race against them.</summary>
public sealed class AsyncReplayRecorder
{
    public void Initialize(VehicleSelectionData selection, IEnumerable<VehiclePartInstanceData> parts, PlayerCarController car)
    {
    }

    public void SetTrackData(string id, RaceTrackCondition condition, float weight, float altitude, float azimuth)
    {
    }

    public void SetPlayerData(string? name, string? id, string? avatar, int level, int rank, string? guildName, string? guildLogo)
    {
    }

    /// <param name="replay">Null for an opponent that was not recorded.</param>
    public void SetOpponentData(IAsyncReplay? replay, string? gameId)
    {
    }
}
