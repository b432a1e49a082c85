using System.IO.Compression;
using System.Text;

namespace PDLX.Server.Multiplayer;

/// <summary>The races that players have submitted.</summary>
internal sealed class GameStore(Transaction db)
{
    /// <summary>A game without a performance group is not in the pool.</summary>
    public const string Schema = """
        CREATE TABLE games (
            number INTEGER PRIMARY KEY AUTOINCREMENT, id TEXT NOT NULL UNIQUE, owner TEXT NOT NULL, vehicle TEXT NOT NULL, track TEXT NOT NULL,
            performance_group TEXT, total_ms INTEGER NOT NULL, opponent_game TEXT, player_data TEXT NOT NULL, replay BLOB NOT NULL);
        CREATE INDEX games_by_owner ON games (owner);
        CREATE INDEX games_by_group ON games (performance_group)
        """;

    /// <summary>Stores a game and drops its owner's oldest beyond the limit.</summary>
    public void Add(NewGame game)
    {
        db.Execute(
            $"""
            INSERT INTO games (id, owner, vehicle, track, performance_group, total_ms, opponent_game, player_data, replay)
            VALUES ({game.Id}, {game.Owner}, {game.Vehicle}, {game.Track}, {game.PoolGroup}, {game.TotalMs}, {game.OpponentGameId}, {game.PlayerData}, {Pack(
                game.Replay
            )})
            """
        );
        db.Execute(
            $"""
            DELETE FROM games WHERE number IN (SELECT number FROM games WHERE owner = {game.Owner} ORDER BY number DESC LIMIT -1 OFFSET {Matchmaking.GamesKeptPerPlayer})
            """
        );
    }

    public void Erase(string owner) => db.Execute($"DELETE FROM games WHERE owner = {owner}");

    /// <summary>
    /// A game of the pool or of the asking player, with its driver's data as of their latest race. A game that came into the pool before
    /// the rules forbade it leaves it here.
    /// </summary>
    public (string Replay, string PlayerData)? Find(string gameId, string player)
    {
        var games = db.Query<(byte[] Replay, string PlayerData, bool IsInPool)>(
            $"""
            SELECT replay, (SELECT player_data FROM games latest WHERE latest.owner = games.owner ORDER BY number DESC LIMIT 1),
                performance_group IS NOT NULL
            FROM games WHERE id = {gameId} AND (owner = {player} OR performance_group IS NOT NULL)
            """
        );
        if (games is not [var (packed, playerData, isInPool)])
            return null;

        var replay = Unpack(packed);
        if (!isInPool || SubmittedReplay.IsSound(replay))
            return (replay, playerData);

        db.Execute($"UPDATE games SET performance_group = NULL WHERE id = {gameId}");
        return Find(gameId, player);
    }

    public IEnumerable<Candidate> GetPool(string group, string exceptOwner) =>
        db.Query<(string Id, string Track, int TotalMs)>(
                $"SELECT id, track, total_ms FROM games WHERE performance_group = {group} AND owner <> {exceptOwner}"
            )
            .Select(static game => new Candidate(game.Id, game.Track, game.TotalMs, IsHuman: true));

    public List<int> GetLatestTimes(string owner, string vehicle, int count) =>
        db.Query<int>(
            $"""
            SELECT total_ms FROM games WHERE owner = {owner} AND vehicle = {vehicle} AND performance_group IS NOT NULL ORDER BY number DESC LIMIT {count}
            """
        );

    /// <summary>The IDs of the games that the player has lately raced against.</summary>
    public List<string> GetOpponentGames(string owner) =>
        db.Query<string>($"SELECT opponent_game FROM games WHERE owner = {owner} AND opponent_game IS NOT NULL");

    private static byte[] Pack(string text)
    {
        using var packed = new MemoryStream();
        using (var packer = new BrotliStream(packed, CompressionLevel.Fastest))
            packer.Write(Encoding.UTF8.GetBytes(text));
        return packed.ToArray();
    }

    private static string Unpack(byte[] packed)
    {
        using var reader = new StreamReader(new BrotliStream(new MemoryStream(packed), CompressionMode.Decompress));
        return reader.ReadToEnd();
    }

    /// <param name="PoolGroup">The performance group in which others may race against it; null for none.</param>
    internal sealed record NewGame(
        string Id,
        string Owner,
        string Vehicle,
        string Track,
        string? PoolGroup,
        int TotalMs,
        string? OpponentGameId,
        string PlayerData,
        string Replay
    );
}
