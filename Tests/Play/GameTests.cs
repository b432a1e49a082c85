using Engine.Platform;
using PDLX.Content;
using PDLX.Content.Scenes;
using PDLX.Gameplay.Race;

namespace Tests.Play;

public class GameTests
{
    [Fact]
    public void The_game_begins_with_a_race_and_offers_the_next_one()
    {
        var device = new HeadlessPlatform { ShippedAssetsPath = Path.Combine(AppContext.BaseDirectory, "Environments", "test") };
        using var test = new TestWorld(device);
        GameContent.Register(test.World);
        test.World.Scenes.Load(SceneList.First);

        var first = Drive(test);
        var ui = new UiDriver(test);
        ui.WaitUntil(() => ui.Shows("Next race"), "the results");
        ui.Press("Next race");

        Assert.NotSame(first, Drive(test));
    }

    private static RacingGameManager Drive(TestWorld test)
    {
        RacingGameManager? race = null;
        test.AdvanceUntil(() => (race = test.World.Scenes.Find<RacingGameManager>()) is { PlayerHumanCar: not null }, "a race", 60.0);
        var (ui, finger, driver) = (new UiDriver(test), new Finger(test.World), new HeadlessDriver());
        test.AdvanceUntil(() =>
        {
            if (ui.Shows("OK"))
                ui.Press("OK");
            driver.Act(race!, finger);
            finger.Touch();
            return race!.CurrentRaceState == RacingGameManager.RaceState.RaceOver;
        }, "the finish", 60.0);
        return race!;
    }
}
