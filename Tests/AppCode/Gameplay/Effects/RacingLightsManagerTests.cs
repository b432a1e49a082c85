/*
 * Watches the staging and start lamps through one start that fails, and checks the order in which
 * they light up. The driver's late reaction lets the sequence run through to green before the race
 * falls back to PreLaunchPullback. On the way the run's condition notes each new state of the
 * lamps, as Describe puts it into words.
 */
using PDLX.RaceEvents;
using PDLX.Shared;
using Tests.Play;
using static PDLX.Gameplay.Race.RacingGameManager;
using static PDLX.RaceEvents.RaceEventOpponentModifier;

namespace Tests.AppCode.Gameplay.Effects;

public sealed class RacingLightsManagerTests
{
    [Fact]
    public void The_lamps_of_the_scene_run_down_to_green_and_turn_red_after_a_false_start()
    {
        using var test = new TestWorld();
        var race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));
        var driver = new HeadlessDriver { Reaction = 10.0 };
        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.NoOpponent });
        var lamps = race.Race.RacingComponents;
        var seen = new List<string>();

        race.Run(() => race.Race.CurrentRaceState == RaceState.LaunchReady, driver);
        race.Run(
            () =>
            {
                var now = Describe(lamps);
                // Notes changes only. LastOrDefault gives null at first, which differs from the
                // empty text, so the dark lamps at the beginning are noted too.
                if (seen.LastOrDefault() != now)
                    seen.Add(now);
                return race.Race.CurrentRaceState == RaceState.PreLaunchPullback;
            },
            driver
        );
        // Leaves the red lamp time to fade in fully; until then it would read "~".
        test.Advance(0.5);

        // States with a lamp on its way are left out, as how many of them are seen depends on the
        // frames.
        Assert.Equal(
            ["", "stage", "stage amber 3", "stage amber 2", "stage amber 1", "stage green"],
            seen.Where(static now => !now.Contains('~'))
        );
        Assert.Equal("stage red", Describe(lamps));
    }

    /// <summary>Names the lamps that are fully lit; "~" stands for one on its way.</summary>
    private static string Describe(RacingGameComponents components)
    {
        (string, RacingGameComponents.ChristmasTreeLight)[] lamps =
        [
            ("stage", components.StagingLights),
            ("red", components.FalseStartLights),
            ("green", components.ChristmasTreeLights[0]),
            ("amber 1", components.ChristmasTreeLights[1]),
            ("amber 2", components.ChristmasTreeLights[2]),
            ("amber 3", components.ChristmasTreeLights[3]),
        ];
        // Goes by the alpha of the lamp's material: 0 is left out, 1 gives the name and anything
        // between gives "~". A lit stage lamp with amber 3 at 0.4 reads "stage ~".
        return string.Join(
            ' ',
            lamps
                .Select(static lamp => (lamp.Item1, lamp.Item2.Renderer!.Material!.Color.A))
                .Where(static lamp => lamp.A > 0f)
                .Select(static lamp => lamp.A < 1f ? "~" : lamp.Item1)
        );
    }
}
