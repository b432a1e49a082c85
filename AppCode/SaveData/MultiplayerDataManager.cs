/*
 * Writes the ids of uploaded and opposing replays into two histories inside the game data, stamped
 * with the current time. Recording does not trim, so a history can grow past its limit until
 * CleanHistory runs, as it does when the game becomes current.
 */
using Lattix.Saving.Serialization;
using Lattix.Util.Time;

namespace PDLX.SaveData;

/// <summary>Remembers which replays the player has uploaded, and which ones they have raced against.</summary>
public sealed class MultiplayerDataManager(GameData gameData, ITimeSource timeSource)
{
    private const int MaxHistoryEntries = 15;

    private HistoricalOccurrenceSequence Uploads => gameData.Multiplayer.AsyncGameUploadHistory;

    private HistoricalOccurrenceSequence Opponents => gameData.Multiplayer.AsyncGameOpponentHistory;

    public void BecomeCurrentGame() => CleanHistory();

    /// <summary>Keeps only the newest entries of both histories.</summary>
    public void CleanHistory()
    {
        // The maximal age switches off the age limit, leaving only the count: of 18 entries the 3
        // oldest go.
        Uploads.Clean(MaxHistoryEntries, TimeSpan.MaxValue, timeSource.Now);
        Opponents.Clean(MaxHistoryEntries, TimeSpan.MaxValue, timeSource.Now);
    }

    public void AddUploadedGameToHistory(string? gameId) => Record(Uploads, gameId);

    public void AddOpponentGameToHistory(string? gameId) => Record(Opponents, gameId);

    public string GetAsyncGameUploadHistoryDebugString() => ReflectionSerializer.SerializeToJSON(Uploads);

    public string GetAsyncGameOpponentHistoryDebugString() => ReflectionSerializer.SerializeToJSON(Opponents);

    /// <summary>
    /// A missing id is still recorded, under a visible placeholder, and takes up an entry.
    /// </summary>
    private void Record(HistoricalOccurrenceSequence history, string? gameId) =>
        history.RecordEntry(timeSource.Now, new Dictionary<string, object?> { ["gameId"] = gameId ?? "<unset>" });
}
