/*
 * Keeps the best score of each player in one row and works out places by reading the board in
 * order. Submit checks the score and its metadata, writes only an improvement, and then looks up
 * the player's place in either case. If a row has changed, Announce pushes the new entry to each
 * player on the board, the sender included.
 */
using System.Text.Json;
using Lattix.Util.Net.Services.Tournaments;

namespace PDLX.Server.Tournaments;

/// <summary>The leaderboard of one tournament. A player's best score counts, and of equal ones the earlier.</summary>
internal sealed class TournamentScores(ServiceContext context, Tournament tournament)
{
    public const string Schema = """
        CREATE TABLE tournament_scores (
            tournament TEXT NOT NULL,
            player TEXT NOT NULL,
            score INTEGER NOT NULL,
            metadata TEXT,
            submitted_at INTEGER NOT NULL,
            PRIMARY KEY (tournament, player)
        );
        """;

    private const int MaxMetadataLength = 1024;

    /// <summary>
    /// The index in this list plus one is the place. The time changes only with a better score, so
    /// of two equal scores the one reached first stands higher; rowid settles equal times.
    /// </summary>
    public List<Entry> GetAll() =>
        context.Db.Query<Entry>(
            $"SELECT player, score, metadata FROM tournament_scores WHERE tournament = {tournament.ID} ORDER BY score DESC, submitted_at, rowid"
        );

    /// <summary>Tells everybody on the leaderboard when it has changed.</summary>
    public Placing Submit(string player, Submission submission)
    {
        var (score, metadata) = (submission.Score, submission.ScoreMetadata);
        // The score arrives as a double. NaN slips through the range test, because both
        // comparisons are false, but IsInteger refuses it along with 12.5, so the cast to long
        // below loses nothing.
        if (score is < 0 or > int.MaxValue || !double.IsInteger(score))
            throw new RefusalException(TournamentErrorCodes.ScoreInvalid, "A score is a whole number that is not negative.");
        if (metadata is { ValueKind: not JsonValueKind.Object })
            throw RefusalException.Invalid("The score metadata is no JSON object.");
        // Without metadata the length is null, and comparing null gives false, so leaving it out
        // is allowed.
        if (metadata?.GetRawText().Length > MaxMetadataLength)
            throw new RefusalException(TournamentErrorCodes.MetadataTooBig, $"The limit is {MaxMetadataLength}.");

        // For a player who has 500, sending 400 or 500 again changes no row and keeps the old
        // metadata and time, while 600 replaces all three. The count is therefore 0 exactly when
        // the board stayed the same.
        var changes = context.Db.Execute(
            $"""
            INSERT INTO tournament_scores VALUES ({tournament.ID}, {player}, {(long)score}, {metadata}, {context.Now})
            ON CONFLICT DO UPDATE SET score = excluded.score, metadata = excluded.metadata, submitted_at = excluded.submitted_at
            WHERE excluded.score > score
            """
        );
        var entries = GetAll();
        // The player has a row by now, new or old, so the index is not -1. It belongs to the best
        // score: after 500, a 400 still returns the place of the 500.
        var index = entries.FindIndex(entry => entry.AuthUserID == player);
        if (changes > 0)
            Announce(entries[index], entries);
        return new Placing(index + 1, entries.Count, context.Now);
    }

    private void Announce(Entry improved, List<Entry> audience)
    {
        var update = new { Scores = new Dictionary<string, Entry> { [improved.AuthUserID] = improved }, Timestamp = context.Now };
        var message = new { ScoresSubmitted = new Dictionary<string, object> { [tournament.ID] = update } };
        foreach (var entry in audience)
            context.Push(entry.AuthUserID, TolvikTournamentAPIService.ServiceID, message);
    }

    public sealed record Placing(int Place, int Size, DateTime Timestamp);

    public sealed record Entry(string AuthUserID, long Score, JsonElement? ScoreMetadata);

    public sealed record Submission(double Score, JsonElement? ScoreMetadata = null, string? RunID = null);
}
