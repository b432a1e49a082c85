using static PDLX.Gameplay.Race.RacingGameManager;

namespace Tests.Play;

public class GameTests
{
    [Fact]
    public void The_game_begins_with_a_race_and_offers_the_next_one()
    {
        using var game = HeadlessGame.Start();
        var driver = new GameDriver(game.Test.World);
        RaceToTheEnd();
        var first = driver.Race!;

        game.Player.WaitUntil(() => game.Player.Shows("Next race"), "the results");
        game.Player.Press("Next race");
        game.Test.AdvanceUntil(() => first.IsDestroyed, "the next race");
        RaceToTheEnd();

        void RaceToTheEnd() => game.Test.AdvanceUntil(() =>
        {
            if (game.Player.Shows("OK"))
                game.Player.Press("OK");
            driver.Act();
            return driver.Race is { CurrentRaceState: RaceState.RaceOver };
        }, "the finish", 60.0);
    }
}
