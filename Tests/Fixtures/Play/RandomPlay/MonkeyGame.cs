using Lattix.GameData;
using Lattix.Saving;
using PDLX.Gameplay.Tuning;

namespace Tests.Play.RandomPlay;

/// <summary>
/// One game played by a <see cref="Monkey"/>, and what went wrong in it. Its number seeds all chance, but the order in which the server's
/// answers arrive can still lead two runs apart.
/// </summary>
public sealed class MonkeyGame
{
    private const int ActionsShown = 12;
    private const int ActionsPerHeapSample = 250;

    private readonly Dictionary<string, string> errors = [];
    private Monkey? monkey;

    private MonkeyGame() { }

    public int Actions { get; private set; }

    /// <summary>Each different error once, with the actions that led to it.</summary>
    public IReadOnlyCollection<string> Errors => errors.Values;

    /// <summary>The screen without a way out that ended the game, or null.</summary>
    public string? DeadEnd { get; private set; }

    /// <summary>The size of the live objects, sampled at even steps.</summary>
    public List<long> HeapBytes { get; } = [];

    private string LastActions =>
        $"After {Actions} actions, the last being: {string.Join(", ", monkey?.Actions.TakeLast(ActionsShown) ?? [])}";

    /// <param name="number">Even numbers are new players; odd ones have the licence, plenty of money and the Teams page.</param>
    public static MonkeyGame Play(int number, int actions)
    {
        var played = new MonkeyGame();
        SeededRandom.Shared.State = (ulong)number;
        EngineLog.Written += played.Keep;
        try
        {
            using var game = number % 2 == 0 ? HeadlessGame.Start() : HeadlessGame.StartLicensed(MakeRich);
            played.Run(game, new Monkey(game, new SeededRandom((ulong)number)), actions);
        }
        finally
        {
            EngineLog.Written -= played.Keep;
            played.monkey = null;
        }

        return played;
    }

    private static void MakeRich(HeadlessGame game)
    {
        ((GameplayConfigurationConstants)game.Resolve<GameplayConfigurationConstantsManager>().Constants).AccessLockedMenuPages = true;
        foreach (var currency in game.Resolve<CurrencyManager>().Currencies)
            currency.AwardInGame(currency.CurrencyType is CurrencyType.Cash or CurrencyType.Gold ? 20_000 : 50, "Test");
    }

    private void Run(HeadlessGame game, Monkey player, int actions)
    {
        monkey = player;

        // Errors are collected here, so that one of them does not hide the rest.
        game.Opened += static test => test.ExpectError("");
        game.Test.ExpectError("");
        try
        {
            while (Actions < actions || player.IsLookingForWayOut)
            {
                player.Act();
                Actions = player.Actions.Count;
                CheckBalances(game);
                if (Actions / ActionsPerHeapSample > HeapBytes.Count)
                    HeapBytes.Add(GC.GetTotalMemory(forceFullCollection: true));
            }
        }
        catch (Xunit.Sdk.XunitException stuck)
        {
            DeadEnd = $"{stuck.Message} On the screen: {string.Join(" | ", game.Player.ShownTexts)}\n{LastActions}";
        }
    }

    private void CheckBalances(HeadlessGame game)
    {
        if (SaveManager.Instance is not { HasCurrentSaveGame: true })
            return;

        foreach (var currency in game.Resolve<CurrencyManager>().Currencies.Where(static currency => currency.Balance < 0))
            Note($"The balance of {currency.CurrencyType} is negative.", "");
    }

    private void Keep(LogLine line)
    {
        if (line.IsError && monkey?.Outages.Explain(line) != true)
            Note(line.Text, line.StackTrace);
    }

    private void Note(string error, string stackTrace)
    {
        lock (errors)
            errors.TryAdd(error, $"{error}\n{LastActions}\n{stackTrace}");
    }
}
