using Engine.Input;
using Lattix.Saving;
using PDLX.SaveData;
using PDLX.StateMachine.Game;
using PDLX.StateMachine.Race;
using Tests.Play.Network;
using static Lattix.Saving.AbstractSaveManager;

namespace Tests.Play.Saving;

/// <summary>Another device has played on, which the game notices around the start of a race.</summary>
public sealed class InterruptedRaceTests : IDisposable
{
    private const string Email = "ada@example.org";

    private readonly TestNetwork network = new();
    private readonly NetworkDevice device;

    public InterruptedRaceTests()
    {
        try
        {
            device = network.AddDevice();
            device.Play(static game =>
            {
                game.LaunchLicensed();
                game.Upload();
                game.CreateAccount(Email);
            });
            network
                .StartDevice()
                .Play(static game =>
                {
                    game.SignIn(Email);
                    game.SettleAtHome();
                    game.Earn(300);
                    Assert.Equal(SyncResult.Success, game.Synchronize());
                });
            device.Play(static game =>
            {
                game.Resolve<HeatManager>().IncrementHeat(3);
                game.Data.Ladder.Points = 500f;
                game.Earn(7);
            });
        }
        catch
        {
            network.Dispose();
            throw;
        }
    }

    public void Dispose() => network.Dispose();

    [Fact]
    public void The_question_comes_before_the_entry_fee() =>
        device.Play(static game =>
        {
            var before = Describe(game);

            game.Player.Press("Race");

            Assert.Contains("Data conflict", game.WaitForAlert().Message);
            Assert.Equal(before, Describe(game));
        });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_race_that_the_question_interrupts_costs_nothing(bool hasBegun) =>
        device.Play(game =>
        {
            var before = Describe(game);
            game.Connection.Intercept = static request =>
                request.RequestUri!.Host.StartsWith("savedata", StringComparison.Ordinal) ? throw new HttpRequestException("away") : null;
            game.Player.Press(game.OpenRaceChoice()[0].RaceButton);
            if (hasBegun)
                DriveOff(game);
            Assert.NotEqual(before, Describe(game));

            game.Connection.Intercept = null;
            game.Saves.SynchronizeAsync(true);
            game.WaitForAlert();
            game.WaitFor<MainMenuState>();
            game.Test.Advance(2);
            game.Player.Press("Local");
            game.Test.AdvanceUntil(() => game.Saves.PreCheckSaveData() == SaveResult.Success, "the end of the conflict");
            game.SettleAtHome();

            Assert.Equal(before, Describe(game));
            Assert.DoesNotContain(game.Data.RaceResults.RacesPerVehicle.Values, static races => races.Lost + races.Closed + races.Quit > 0);
        });

    private static void DriveOff(HeadlessGame game)
    {
        game.WaitFor<RaceState>();
        game.SettleDialogs();
        var driver = new GameDriver(game.Test.World, null);
        game.Test.AdvanceUntil(
            () =>
            {
                driver.Act();
                return game.Resolve<RaceStateMachine>().CurrentState is RacingRaceState;
            },
            "the green light"
        );

        // The finger that drives is still down.
        game.Test.World.Input.Enqueue(new Touch(0, default, false));
    }

    private static string Describe(HeadlessGame game) =>
        $"{game.Resolve<CurrencyManager>().GetCurrency(CurrencyType.Tickets).Balance} Tickets, {game.Data.Player.Heat} heat, {game.Data.Ladder.Points} points, "
        + $"{game.Data.RaceResults.EventHistory.Count} events, {game.Data.RaceResults.LastRaceResult}";
}
