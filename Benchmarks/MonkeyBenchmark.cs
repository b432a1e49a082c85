using System.Globalization;
using Tests.Play.RandomPlay;

namespace Benchmarks;

/// <summary>Long games played at random. Options give the numbers of the games to play, to repeat one that went wrong.</summary>
public sealed class MonkeyBenchmark : IBenchmark
{
    private const int Games = 20;
    private const int ActionsPerGame = 2_500;
    private const double BytesPerMegabyte = 1024 * 1024;

    public string Purpose => "errors, dead ends and growth of memory in long random games";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        var numbers =
            options.Count > 0 ? options.Select(static text => int.Parse(text, CultureInfo.InvariantCulture)) : Enumerable.Range(1, Games);
        var games = numbers.Select(Play).ToArray();

        // Caches fill during the first quarter, and cars come and go. A leak would raise the lowest samples after that.
        var heap = games.SelectMany(static game => game.HeapBytes).Select(static bytes => bytes / BytesPerMegabyte).ToArray();
        figures["heap-mb"] = heap.DefaultIfEmpty().Max();
        figures["heap-growth-mb"] = LowestOfQuarter(heap, 3) - LowestOfQuarter(heap, 1);
        figures["actions"] = games.Sum(static game => game.Actions);
        figures["errors"] = games.Sum(static game => game.Errors.Count);
        figures["dead-ends"] = games.Count(static game => game.DeadEnd is not null);
        return Task.CompletedTask;
    }

    private static double LowestOfQuarter(double[] samples, int quarter) =>
        samples[(samples.Length * quarter / 4)..(samples.Length * (quarter + 1) / 4)].DefaultIfEmpty().Min();

    private static MonkeyGame Play(int number)
    {
        var game = MonkeyGame.Play(number, ActionsPerGame);
        var heap = string.Join(" ", game.HeapBytes.Select(static bytes => Math.Round(bytes / BytesPerMegabyte)));
        Console.WriteLine($"Game {number}: {game.Actions} actions; heap in MB: {heap}");
        foreach (var error in game.Errors)
            Console.WriteLine($"Error: {error}");
        if (game.DeadEnd is { } deadEnd)
            Console.WriteLine($"Dead end: {deadEnd}");
        return game;
    }
}
