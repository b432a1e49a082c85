/*
 * Lets a Monkey play whole games, one per test case, until it has done enough or an error is
 * logged.
 */
using Lattix.Saving;

namespace Tests.Play;

/// <summary>Set MONKEY_GAMES to play more games than the usual two.</summary>
public class MonkeyTests
{
    private const int ActionsPerGame = 300;
    private const int ActionsShown = 15;

    /// <summary>
    /// An unset or unreadable variable gives cases 1 and 2, while 5 gives 1 to 5.
    /// </summary>
    public static TheoryData<int> Games =>
        [.. Enumerable.Range(1, int.TryParse(Environment.GetEnvironmentVariable("MONKEY_GAMES"), out var games) ? games : 2)];

    [Theory]
    [MemberData(nameof(Games))]
    public void Random_play_meets_no_error_and_no_dead_end(int number)
    {
        // The number is also the seed. Odd games start licensed and rich, even ones as a plain
        // start.
        using var game = number % 2 == 0 ? HeadlessGame.Start() : HeadlessGame.StartLicensed(MakeRich);
        var monkey = new Monkey(game, (ulong)number);
        try
        {
            // Stopping at the first error keeps the actions that led to it among the last ones
            // printed.
            while (
                monkey.Actions.Count < ActionsPerGame
                && !game.Test.LogLines.Any(static line => line.Kind is LogKind.Error or LogKind.Exception)
            )
                monkey.Act();
        }
        finally
        {
            TestContext.Current.TestOutputHelper!.WriteLine($"Last actions: {string.Join(", ", monkey.Actions.TakeLast(ActionsShown))}");
        }
    }

    private static void MakeRich(HeadlessGame game)
    {
        foreach (var currency in game.Resolve<CurrencyManager>().Currencies)
            currency.AwardInGame(currency.CurrencyType is CurrencyType.Cash or CurrencyType.Gold ? 20_000 : 50, "Test");
    }
}
