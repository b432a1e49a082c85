/*
 * Stores each submitted race as a JSON file in one folder and serves such files as opponents.
 * SubmitGameAsync creates an ID and writes the file; GetGameAsync reads one back by its ID, while
 * the two search methods draw from a shuffled list through ReadRandomGamesAsync. The searches
 * ignore car, track, win rate and version. ToResult maps the file's fields to those that callers
 * expect.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Engine.Json;
using Engine.Platform;
using Lattix.GameData;
using Lattix.Util.Collections;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Tuning;
using PDLX.RaceEvents;
using static PDLX.AsyncMultiplayer.IAsyncMultiplayerAPIServiceBacking;

namespace PDLX.AsyncMultiplayer;

/// <summary>Keeps races as files on this device, so that developers can race against their own. Opponents are picked at random.</summary>
public sealed partial class LocalAsyncMultiplayerAPIServiceBacking(GameplayConfigurationConstantsManager constantsManager)
    : IAsyncMultiplayerAPIServiceBacking
{
    /// <summary>What every file states as its version, whatever the version of the replay in it.</summary>
    private const int FileVersion = 1;

    /// <summary>
    /// Has to match what GetNewGameId makes: eight lowercase hex digits, an underscore and fourteen
    /// digits. The end is marked by \z because $ would also accept a trailing line break.
    /// </summary>
    [GeneratedRegex(@"\A[0-9a-f]{8}_[0-9]{14}\z")]
    private static partial Regex GameIdPattern { get; }

    public static string GetGameDir() => Path.Combine(World.Current.Platform.PersistentDataPath, "AsyncMPGames");

    /// <summary>
    /// The "N" format gives lowercase hex without hyphens. The invariant culture keeps the year
    /// Gregorian on devices with another calendar, so the digits fit GameIdPattern.
    /// </summary>
    public static string GetNewGameId() =>
        string.Create(CultureInfo.InvariantCulture, $"{Guid.NewGuid().ToString("N")[..8]}_{World.Time.GetLocalNow():yyyyMMddHHmmss}");

    /// <summary>
    /// The pattern matches a list of exactly one game, so an empty list, with no allowed or
    /// readable file, ends in the exception.
    /// </summary>
    public async Task<GameResult> GetNextGameAsync(
        string currentVehicle,
        PerformanceGroup performanceGroup,
        IEnumerable<RaceTrack>? possibleTracks,
        float baseWinRate,
        float racetimeModifier,
        IEnumerable<int> validReplayVersions
    ) => await ReadRandomGamesAsync(1) is [var game] ? ToResult(game) : throw new FileNotFoundException("No local games found.");

    /// <summary>
    /// May give fewer games than asked for when the folder holds too few readable ones.
    /// </summary>
    public async Task<GameListResult> GetNextGameMetadatasAsync(
        string currentVehicle,
        PerformanceGroup performanceGroup,
        IEnumerable<RaceTrack>? possibleTracks,
        IEnumerable<int> validReplayVersions,
        int numGames
    ) =>
        new([
            .. (await ReadRandomGamesAsync(numGames)).Select(static game => new AsyncMultiplayerGamePointer(
                game.ReplayVersion,
                game.GameId
            )),
        ]);

    public async Task<GameResult> GetGameAsync(int replayVersion, string gameId, bool fromCheat)
    {
        // The pattern keeps an ID from naming a file outside the folder.
        if (!GameIdPattern.IsMatch(gameId) || !File.Exists(GetPath(gameId)))
            throw new FileNotFoundException($"Game {gameId} not found locally.");

        var game = await ReadAsync(GetPath(gameId));
        // Only a warning, since the file states FileVersion: asking for version 3 of a game saved
        // here logs a mismatch with 1 and still returns it.
        if (game.ReplayVersion != replayVersion)
            Log.W($"Replay version mismatch: expected {replayVersion}, found {game.ReplayVersion}");
        return ToResult(game);
    }

    public async Task<SubmitResult> SubmitGameAsync(AsyncMultiplayerSubmitGameParameters parameters)
    {
        // The recorded run goes into GameInfo, from where ToResult hands it out as GameData.
        // PlayerData is not set here and stays null.
        var game = new LocalGame
        {
            GameId = GetNewGameId(),
            ReplayVersion = FileVersion,
            GameInfo = parameters.GameData.ToString(),
            Metadata = parameters.Metadata.ToString(),
            SubmittedDate = World.Time.GetUtcNow().UtcDateTime.ToString("o", CultureInfo.InvariantCulture),
        };
        var path = GetPath(game.GameId);
        Directory.CreateDirectory(GetGameDir());
        // Both the conversion to JSON and the writing run on a pool thread, so a large replay does
        // not hold up the caller.
        await Task.Run(() => AtomicFile.WriteText(path, JsonRecord.Write(game)));
        return new SubmitResult(game.GameId, game.SubmittedDate, path);
    }

    private static string GetPath(string gameId) => Path.Combine(GetGameDir(), $"game_{gameId}.json");

    private static async Task<LocalGame> ReadAsync(string path) => JsonRecord.Read<LocalGame>(await File.ReadAllTextAsync(path));

    private static GameResult ToResult(LocalGame game) => new() { GameData = game.GameInfo, PlayerData = game.PlayerData };

    /// <summary>Skips files that cannot be read.</summary>
    private async Task<List<LocalGame>> ReadRandomGamesAsync(int count)
    {
        // A missing folder, as before the first submission, is an exception and not an empty list.
        if (!Directory.Exists(GetGameDir()))
            throw new DirectoryNotFoundException("local games directory does not exist");

        // Null allows every file, an empty list none. Entries are compared with the whole path,
        // folder included, and not with the game's ID.
        var allowed = ((GameplayConfigurationConstants)constantsManager.Constants).ValidLocalAsyncReplays;
        var paths = Directory.GetFiles(GetGameDir(), "*.json").Where(path => allowed?.Contains(path) ?? true).ToShuffledList();
        var games = new List<LocalGame>();
        // The condition is tested again before each file, so reading stops once enough games are
        // loaded, and failures do not count. For two games, with the second file unreadable, three
        // files are read.
        foreach (var path in paths.TakeWhile(_ => games.Count < count))
        {
            try
            {
                games.Add(await ReadAsync(path));
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or FormatException)
            {
                Log.W($"Skipping the unreadable game '{path}': {failure.Message}");
            }
        }

        return games;
    }

    /// <summary>The content of one file. The replay, the player data and the metadata are JSON texts.</summary>
    private sealed class LocalGame
    {
        public string GameId { get; set; } = "";

        public int ReplayVersion { get; set; }

        public string? GameInfo { get; set; }

        public string? PlayerData { get; set; }

        public string? Metadata { get; set; }

        public string? SubmittedDate { get; set; }
    }
}
