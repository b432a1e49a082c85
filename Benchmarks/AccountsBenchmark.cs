using System.Globalization;
using Tests.Play.RandomPlay;

namespace Benchmarks;

/// <summary>One player with two devices who signs in and out at random. Options give the numbers of the games to play, to repeat one.</summary>
public sealed class AccountsBenchmark : IBenchmark
{
    private const int Games = 60;
    private const int ActionsPerGame = 200;

    public string Purpose => "games lost between two devices, two ways to sign in and lost answers";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        var numbers =
            options.Count > 0
                ? options.Select(static text => int.Parse(text, CultureInfo.InvariantCulture)).ToArray()
                : [.. Enumerable.Range(1, Games)];
        var losses = numbers.Select(static number => TwoDeviceGame.FindLoss(number, ActionsPerGame)).OfType<string>().ToArray();
        foreach (var loss in losses)
            Console.WriteLine(loss);
        figures["games"] = numbers.Length;
        figures["lost-games"] = losses.Length;
        return Task.CompletedTask;
    }
}
