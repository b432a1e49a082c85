using Engine.Input;
using Engine.Rendering;
using static PDLX.Gameplay.Race.RacingGameManager;

namespace Tests.Play;

public class GameTests
{
    [Fact]
    public void The_game_begins_with_a_race_and_offers_the_next_one()
    {
        using var game = HeadlessGame.Start();
        var driver = new GameDriver(game.Test.World);
        RaceUntil(() => driver.Race is { CurrentRaceState: RaceState.RaceOver });
        game.Player.WaitUntil(() => game.Player.Shows("Next race"), "the results");
        Leave("Next race");
        var graphics = CountGraphics();

        RaceUntil(() => driver.Race is { PlayerHumanCar.CurrentGear: 2 });
        game.Player.PressKey(Key.Escape);
        Leave("Quit race");
        Assert.True(CountGraphics() < graphics * 1.25, "Something holds on to the races that are over.");

        RaceUntil(() => driver.Race is { CurrentRaceState: RaceState.RaceOver });

        void RaceUntil(Func<bool> isMet) =>
            game.Test.AdvanceUntil(
                () =>
                {
                    if (game.Player.Shows("OK"))
                        game.Player.Press("OK");
                    driver.Act();
                    return isMet();
                },
                "the race",
                60.0
            );

        void Leave(string button)
        {
            var last = driver.Race!;
            game.Player.Press(button);
            game.Test.AdvanceUntil(() => last.IsDestroyed, "the next race");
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
