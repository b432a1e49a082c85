using PDLX.GameData;
using PDLX.Server.Multiplayer;

namespace Tests.Play.Career;

/// <summary>One player's opponents, chosen by the server's matchmaking from its seeded rivals, without the requests and the replays.</summary>
public sealed class MatchedRivals
{
    /// <summary>The latest first.</summary>
    private readonly List<(VehicleBody Car, int TotalMs, string? Opponent)> games = [];
    private string? opponent;

    /// <returns>The opponent's seconds from green to the finish.</returns>
    public float Find(VehicleBody car, float winRate)
    {
        var seed = RivalSeed.Shipped;
        var recent = games.Where(game => game.Car == car).Take(Matchmaking.RunsConsidered).Select(static game => game.TotalMs);
        var known = seed.Vehicles[car.ShortId];
        var targetMs = Matchmaking.DrawTargetMs([.. recent.DefaultIfEmpty(known.BeginnerMs)], winRate, SeededRandom.Shared);
        var raced = games.Select(static game => game.Opponent).ToHashSet();
        var rival = Matchmaking.Pick(Matchmaking.FindRivals([known.PerformanceGroup]).Where(run => !raced.Contains(run.GameId)), targetMs);
        opponent = rival?.GameId;
        return (rival?.TotalMs ?? targetMs) / 1000f;
    }

    /// <summary>The server learns of every run, also of those against scripted rivals.</summary>
    public void Submit(VehicleBody car, float seconds)
    {
        games.Insert(0, (car, (int)(seconds * 1000f), opponent));
        opponent = null;
        if (games.Count > Matchmaking.GamesKeptPerPlayer)
            games.RemoveAt(games.Count - 1);
    }
}
