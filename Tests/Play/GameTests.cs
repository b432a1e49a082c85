using Engine.Input;
using Engine.Rendering;
using PDLX.GameData;
using PDLX.RaceEvents;
using PDLX.StateMachine.MainMenu;

namespace Tests.Play;

public class GameTests
{
    [Fact]
    public void Races_that_are_over_leave_nothing_behind()
    {
        using var game = HeadlessGame.StartLicensed();
        var raceEvent = game.Resolve<AppConfiguration>().RaceEvents.Get("TestAndTune")!;

        StartAndQuitRace();
        var graphics = CountGraphics();
        StartAndQuitRace();

        Assert.True(CountGraphics() < graphics * 1.25, "Something holds on to the races that are over.");

        void StartAndQuitRace()
        {
            game.Resolve<RaceResultsManager>().SetNextRaceEvent(raceEvent);
            game.Resolve<HomePageState>().StartingRace();
            var driver = new GameDriver(game.Test.World);
            game.Test.AdvanceUntil(
                () =>
                {
                    driver.Act();
                    return driver.Race is { PlayerHumanCar.CurrentGear: 2 };
                },
                "the second gear"
            );
            game.Player.PressKey(Key.Escape);
            game.Player.Press("Quit race");
            game.SettleAtHome();
        }
    }

    private static int CountGraphics()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        return GraphicsAsset.FindLoaded<GraphicsAsset>().Count;
    }
}
