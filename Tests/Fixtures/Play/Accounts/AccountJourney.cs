using Engine.Input;
using Tests.Play.Network;
using Tests.Play.Saving;
using Xunit.Sdk;

namespace Tests.Play.Accounts;

/// <summary>
/// A player's way through the account screens, on which requests fail. It is played once to count them, and then twice for each: with that
/// request refused, and with its answer lost. Each time the player closes what the failure has left open, plays on and restarts the game.
/// </summary>
/// <param name="arrange">Makes the games and accounts that the way needs. The device has a game of its own by then.</param>
/// <param name="walk">What the player presses. After a failure it may end early.</param>
/// <param name="answer">What the player answers whenever two games are in conflict.</param>
public sealed class AccountJourney(Action<TestNetwork, HeadlessGame> arrange, Action<HeadlessGame> walk, string? answer = null)
{
    /// <returns>What was lost, and which request had failed.</returns>
    public IEnumerable<string> FindLosses()
    {
        var (requests, loss) = Play(0, losesAnswer: false);
        if (loss is not null)
            yield return loss;

        foreach (var failing in Enumerable.Range(1, requests))
        {
            foreach (var losesAnswer in (bool[])[false, true])
            {
                if (Play(failing, losesAnswer).Loss is { } found)
                    yield return found;
            }
        }
    }

    /// <param name="failing">The number of the request that fails, from 1; 0 for none.</param>
    private (int Requests, string? Loss) Play(int failing, bool losesAnswer)
    {
        using var network = new TestNetwork();
        return network
            .AddDevice()
            .Play(game =>
            {
                // A lost connection is rightly logged as an error.
                game.Opened += static test => test.ExpectError("");
                game.LaunchLicensed();
                game.Upload();
                arrange(network, game);
                game.Earn(1);
                var before = Wealth.InCloud(network, game).Values.Prepend(Wealth.InPlay(game)).OfType<Wealth>().ToArray();

                var requests = 0;
                HttpRequestMessage? failed = null;
                game.Connection.Intercept = request =>
                {
                    if (Interlocked.Increment(ref requests) != failing)
                        return null;

                    failed = request;
                    return losesAnswer ? null : throw new HttpRequestException("The request is refused.");
                };
                game.Connection.LosesAnswer = request => request == failed;
                string? loss;
                try
                {
                    Walk(game, mayFail: failing > 0);
                    game.Connection.Intercept = null;
                    loss = FindLoss(network, game, before);
                }
                catch (XunitException stuck)
                {
                    loss = $"{stuck.Message} On the screen: {string.Join(" | ", game.Player.ShownTexts)}";
                }

                return (
                    requests,
                    loss is null || failed is null
                        ? loss
                        : $"{failed.RequestUri!.AbsolutePath} ({(losesAnswer ? "answer lost" : "refused")}): {loss}"
                );
            });
    }

    private void Walk(HeadlessGame game, bool mayFail)
    {
        try
        {
            walk(game);
        }
        catch (XunitException) when (mayFail)
        {
            // The next screen did not come.
        }

        ReturnHome(game);
    }

    private string? FindLoss(TestNetwork network, HeadlessGame game, Wealth[] before)
    {
        game.EarnLicense();
        game.Earn(1);
        var earned = Wealth.InPlay(game)!;
        game.Close();
        game.Open();
        game.WaitForSaveGame();
        if (Wealth.InPlay(game)?.Includes(earned) != true)
            return $"{earned} was not saved.";

        ReturnHome(game);
        game.Synchronize();
        ReturnHome(game);
        var current = Wealth.InPlay(game);
        var chosen = Array.Find(before, other => other.SaveID == before[0].SaveID && other == before[0] == (answer == "Local"));
        if (answer is not null && current?.Includes(chosen!) != true)
            return $"{answer} was chosen, but the game is {current}.";

        var all = Wealth.InCloud(network, game).Values.Concat(Wealth.Kept(game)).Append(current).ToArray();
        return Array.Find([.. before, earned], wealth => !all.Any(other => other?.Includes(wealth) == true)) is { } lost
            ? $"{lost} has vanished."
            : null;
    }

    private void ReturnHome(HeadlessGame game) =>
        game.Test.AdvanceUntil(
            () =>
            {
                game.Test.Advance(0.6);
                if (Array.Exists(ReachableControl.FindAll(game.Test.World), static found => found.Control.Name == "Race"))
                    return game.Saves.WaitForSyncToComplete(synchronize: false).IsCompleted;

                if (answer is null || !game.TryAnswer(answer))
                    game.Player.PressKey(Key.Escape);
                return false;
            },
            "the home page"
        );
}
