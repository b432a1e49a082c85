/*
 * Runs the burnout before a race and checks that the car moves forward a little, returns to where
 * it stood and leaves the race in the BeforeStart state. The starting place is read right after
 * Begin, before a frame of the burnout is run.
 */
using PDLX.Gameplay.Race;
using PDLX.RaceEvents;
using PDLX.Shared;
using Tests.Play;
using static PDLX.RaceEvents.RaceEventOpponentModifier;

namespace Tests.AppCode.Gameplay.Race;

public sealed class BurnoutSequenceControllerTests
{
    [Fact]
    public void The_car_creeps_in_its_smoke_and_stands_on_the_line_when_the_last_shot_begins()
    {
        using var test = new TestWorld();
        var race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));
        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.NoOpponent });
        var car = race.Race.PlayerHumanCar!;
        var burnout = car.GetComponent<BurnoutSequenceController>()!;
        var line = car.Transform.Position.Z;
        car.AbstractVehicleComponents.CommonVehicleComponents = car.SceneObject.AddComponent(
            new CommonVehicleComponents { VehicleTireAnimator = car.SceneObject.AddComponent<VehicleTireAnimator>() }
        );

        var farthest = line;
        // The stop condition also samples the position. The car is back on its line at the end, so
        // its final place alone would not show that it had moved.
        race.Run(() =>
        {
            farthest = Math.Max(farthest, car.Transform.Position.Z);
            return !burnout.IsActive;
        });

        Assert.InRange(farthest - line, 0.4f, 1.2f);
        Assert.Equal(line, car.Transform.Position.Z, 0.02);
        Assert.Equal(RacingGameManager.RaceState.BeforeStart, race.Race.CurrentRaceState);
    }
}
