/*
 * Directs work on a replay to the backing that knows its version, so callers need not know the
 * format. For text, FindVersion must first dig the version out of the JSON before ConvertToReplay
 * can pick a backing; a parsed replay carries its version, and BackingOf looks it up. An unknown
 * version throws NotSupportedException, except in IsValidReplay, which answers false.
 */
using Engine.Json;
using Lattix.Util.Collections;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Shared;

namespace PDLX.AsyncMultiplayer;

/// <summary>Reads and writes replays of any known version.</summary>
public sealed class AsyncReplayHandler(AppConfiguration configuration)
{
    /// <summary>
    /// Keyed by replay version. An entry here also widens ValidReplayVersions, which
    /// AsyncMultiplayerAPIService sends with its searches, and can raise LatestVersion, so a
    /// version belongs here only once its backing can read it.
    /// </summary>
    private readonly Dictionary<int, IAsyncReplayHandlerBacking> backings = new()
    {
        [AsyncReplayV3.VersionValue] = new AsyncReplayHandlerBackingV3(configuration),
    };

    public IEnumerable<int> ValidReplayVersions => backings.Keys;

    public int LatestVersion => backings.Keys.Max();

    /// <exception cref="NotSupportedException">Nobody reads this version.</exception>
    public IAsyncReplayHandlerBacking GetBacking(int version) =>
        backings.GetValueOrDefault(version) ?? throw new NotSupportedException($"unrecognized version: {version}");

    public IAsyncReplay ConvertToReplay(string? jsonString)
    {
        ArgumentException.ThrowIfNullOrWhiteSpace(jsonString);
        return GetBacking(FindVersion(jsonString)).ConvertToReplay(jsonString);
    }

    /// <inheritdoc cref="IAsyncReplayHandlerBacking.IsValidReplay"/>
    public bool IsValidReplay([NotNullWhen(true)] IAsyncReplay? replay) =>
        replay is not null && backings.TryGetValue(replay.ReplayVersion, out var backing) && backing.IsValidReplay(replay);

    /// <summary>
    /// Changes the given replay in place, so a later GetPlayerData sees the new values.
    /// </summary>
    public void UpdatePlayerData(IAsyncReplay replay, string? playerData) => BackingOf(replay).UpdatePlayerData(replay, playerData);

    public ReplayPlayerData GetPlayerData(IAsyncReplay replay) => BackingOf(replay).GetPlayerData(replay);

    public string ConvertToString(IAsyncReplay replay, bool prettyPrint = false) => BackingOf(replay).ConvertToString(replay, prettyPrint);

    public AsyncMultiplayerSubmitGameParameters GetSubmitParameters(IAsyncReplay replay) => BackingOf(replay).GetSubmitParameters(replay);

    public TimeRatingPair GetLaunchKey(IAsyncReplay replay) => BackingOf(replay).GetLaunchKey(replay);

    public TimeRatingPair[] GetShiftKeys(IAsyncReplay replay) => BackingOf(replay).GetShiftKeys(replay);

    public TimeRatingPair GetFinishKey(IAsyncReplay replay) => BackingOf(replay).GetFinishKey(replay);

    public float[] GetShiftTimesSinceLaunch(IAsyncReplay replay) => BackingOf(replay).GetShiftTimesSinceLaunch(replay);

    public CarPositionKey[] GetPositionKeys(IAsyncReplay replay) => BackingOf(replay).GetPositionKeys(replay);

    public WheelieInformation GetWheelieInformation(IAsyncReplay replay) => BackingOf(replay).GetWheelieInformation(replay);

    public float GetReactionTime(IAsyncReplay replay) => BackingOf(replay).GetReactionTime(replay);

    public float GetLaunchTimeRelativeToGreen(IAsyncReplay replay) => BackingOf(replay).GetLaunchTimeRelativeToGreen(replay);

    public float GetLaunchToFinishTime(IAsyncReplay replay) => BackingOf(replay).GetLaunchToFinishTime(replay);

    public VehicleSelectionData GetVehicleSelection(IAsyncReplay replay) => BackingOf(replay).GetVehicleSelection(replay);

    private IAsyncReplayHandlerBacking BackingOf(IAsyncReplay replay) => GetBacking(replay.ReplayVersion);

    /// <returns>0 for a replay that names none.</returns>
    private static int FindVersion(string replay)
    {
        // Text that gives no map, or a MetaData that is no map, leaves null here and so -1, which
        // throws FormatException. A missing MetaData becomes an empty map and gives 0, which
        // GetBacking then looks up like any other version.
        var metaData = JsonText.TryParseMap(replay)?.GetValueOrDefault(nameof(AsyncReplayV3.MetaData), new JsonMap()) as JsonMap;
        var version = metaData?.Get(nameof(IAsyncReplay.ReplayVersion), 0) ?? -1;
        return version >= 0 ? version : throw new FormatException("unable to find the replay version!");
    }
}
