using PDLX.RaceEvents;
using static PDLX.RaceEvents.RaceEventOpponentModifier;

namespace Tests.Play;

public class RaceTests
{
    [Fact]
    public void A_race_against_a_computer_driver_is_run_from_the_intro_to_the_results()
    {
        using var test = new TestWorld();
        var race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));

        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.Bot });
        race.Drive(new HeadlessDriver());

        Assert.Single(race.Results);
        Assert.Single(race.SecondPlaces);
    }
}
