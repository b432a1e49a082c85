/*
 * Drives the first three licence events in a bare race without menus, with one driver who is slow
 * in every respect, and expects a win in each.
 */
using PDLX.GameData;
using PDLX.RaceEvents;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.Play;

public class FirstRacesTests
{
    [Fact]
    public void A_clumsy_beginner_wins_the_first_races()
    {
        using var test = new TestWorld();
        var race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));

        foreach (var lesson in race.Services.Resolve<AppConfiguration>().LicenseEvents.Take(3))
        {
            race.Begin(lesson.RaceSetup[0].OpponentModifier);
            // Compared with the driver's defaults he reacts at 0.7 seconds instead of 0.15, pulls
            // back less than the default 0.278 and shifts 700 revolutions late.
            race.Drive(
                new HeadlessDriver
                {
                    Reaction = 0.7,
                    Pull = 0.23f,
                    Shifts = static car => HeadlessDriver.IsAtPrompt(car, 700f),
                }
            );

            Assert.True(
                race.Services.Resolve<RaceResultsManager>().LastRaceResult == RaceResult.PlayerWon,
                $"{lesson} is lost in {race.Race.PlayerHumanFinishTime} s."
            );
        }
    }
}
