using PDLX.GameData;
using PDLX.Gameplay.Cars;

namespace PDLX.AsyncMultiplayer;

/// <summary>Reads replays of any known version.</summary>
public sealed class AsyncReplayHandler(AppConfiguration configuration)
{
    private readonly AppConfiguration configuration = configuration;

    public int LatestVersion => throw new NotImplementedException();

    public IAsyncReplay ConvertToReplay(string jsonString) => throw new NotImplementedException();

    /// <inheritdoc cref="IAsyncReplayHandlerBacking.IsValidReplay"/>
    public bool IsValidReplay([NotNullWhen(true)] IAsyncReplay? replay) => false;

    public ReplayPlayerData GetPlayerData(IAsyncReplay replay) => throw new NotImplementedException();

    public TimeRatingPair GetLaunchKey(IAsyncReplay replay) => throw new NotImplementedException();

    public TimeRatingPair GetFinishKey(IAsyncReplay replay) => throw new NotImplementedException();

    public float[] GetShiftTimesSinceLaunch(IAsyncReplay replay) => throw new NotImplementedException();

    public CarPositionKey[] GetPositionKeys(IAsyncReplay replay) => throw new NotImplementedException();

    public WheelieInformation GetWheelieInformation(IAsyncReplay replay) => throw new NotImplementedException();

    public float GetReactionTime(IAsyncReplay replay) => throw new NotImplementedException();

    public float GetLaunchTimeRelativeToGreen(IAsyncReplay replay) => throw new NotImplementedException();

    public float GetLaunchToFinishTime(IAsyncReplay replay) => throw new NotImplementedException();

    public VehicleSelectionData GetVehicleSelection(IAsyncReplay replay) => throw new NotImplementedException();
}
