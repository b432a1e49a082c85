/*
 * Drives a car of the given group against a slow bot with a constant steering input and measures
 * how far it strays sideways. The race is built on the test world, so the world comes first, and
 * each theory case gets a fresh pair.
 */
using PDLX.Gameplay.Cars;
using PDLX.RaceEvents;
using static PDLX.Gameplay.Race.RacingGameManager;
using static PDLX.RaceEvents.RaceEventOpponentModifier;

namespace Tests.Play;

/// <summary>How a car holds its lane depends on its axles, so these races need the game's own cars.</summary>
public sealed class LaneTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly HeadlessRace race;

    public LaneTests() => race = new HeadlessRace(test.World, () => test.AdvanceFrames(1), hasRealCars: true);

    public void Dispose() => test.Dispose();

    [Theory]
    [InlineData(PerformanceGroup.Street, 0.4f)]
    [InlineData(PerformanceGroup.Nitro, -0.4f)]
    public void Steering_on_the_line_neither_breaks_the_beam_nor_leaves_the_lane(PerformanceGroup group, float steering)
    {
        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.Bot, OpponentTime = 14f }, group);
        var widest = 0f;

        race.Run(
            () =>
            {
                // Frames before the Racing state are left out. The absolute value lets one limit
                // serve steering to either side, 0.4 as well as -0.4.
                if (race.Race.CurrentRaceState == RaceState.Racing)
                    widest = Math.Max(widest, Math.Abs(race.Race.PlayerHumanCar!.Transform.LocalPosition.X));
                return race.IsOver;
            },
            new HeadlessDriver { Steering = steering }
        );

        Assert.InRange(race.Race.PlayerHumanCar!.ReactionTime, 0.3f, 1f);
        Assert.InRange(widest, 0f, 1.75f);
    }
}
