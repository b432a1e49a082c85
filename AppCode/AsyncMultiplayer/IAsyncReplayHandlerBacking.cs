using PDLX.Gameplay.Cars;
using PDLX.Shared;

namespace PDLX.AsyncMultiplayer;

/// <summary>Reads and writes the replays of one version.</summary>
public interface IAsyncReplayHandlerBacking
{
    IAsyncReplay ConvertToReplay(string text);

    /// <summary>Updates the driver's data with the server's newer version.</summary>
    void UpdatePlayerData(IAsyncReplay replay, string? playerData);

    ReplayPlayerData GetPlayerData(IAsyncReplay replay);

    string ConvertToString(IAsyncReplay replay, bool prettyPrint);

    AsyncMultiplayerSubmitGameParameters GetSubmitParameters(IAsyncReplay replay);

    /// <summary>Only a valid one can be raced against; ask before anything below.</summary>
    bool IsValidReplay(IAsyncReplay? replay);

    TimeRatingPair GetLaunchKey(IAsyncReplay replay);

    TimeRatingPair[] GetShiftKeys(IAsyncReplay replay);

    float[] GetShiftTimesSinceLaunch(IAsyncReplay replay);

    CarPositionKey[] GetPositionKeys(IAsyncReplay replay);

    TimeRatingPair GetFinishKey(IAsyncReplay replay);

    float GetReactionTime(IAsyncReplay replay);

    float GetLaunchTimeRelativeToGreen(IAsyncReplay replay);

    float GetLaunchToFinishTime(IAsyncReplay replay);

    VehicleSelectionData GetVehicleSelection(IAsyncReplay replay);

    WheelieInformation GetWheelieInformation(IAsyncReplay replay);
}
