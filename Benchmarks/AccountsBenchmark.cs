using System.Globalization;
using Tests.Play.Accounts;
using Tests.Play.RandomPlay;

namespace Benchmarks;

/// <summary>
/// First plays every <see cref="AccountJourney"/>, then one player with two devices who signs in and out at random. Options give the names
/// of the journeys and the numbers of the games to play, to repeat one.
/// </summary>
public sealed class AccountsBenchmark : IBenchmark
{
    private const int Games = 60;
    private const int ActionsPerGame = 200;

    public string Purpose => "progress lost between two devices, two ways to sign in and failed requests";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        var names =
            options.Count > 0 ? options : [.. AccountJourneys.All.Keys, .. Enumerable.Range(1, Games).Select(static number => $"{number}")];
        var losses = 0;
        foreach (var loss in names.SelectMany(Play))
        {
            losses++;
            Console.WriteLine(loss);
        }

        figures["played"] = names.Count;
        figures["losses"] = losses;
        return Task.CompletedTask;
    }

    private static IEnumerable<string> Play(string name)
    {
        if (AccountJourneys.All.TryGetValue(name, out var journey))
            return journey.FindLosses().Select(loss => $"{name}: {loss}");
        return TwoDeviceGame.FindLoss(int.Parse(name, CultureInfo.InvariantCulture), ActionsPerGame) is { } found ? [found] : [];
    }
}
