/*
 * Runs a headless race for each of four cars and follows the heights of its skin, front wheel and
 * shell. The chosen car is first put in the place of the one that the race would take, then the
 * race begins, and only then are the parts looked up, because they belong to the car made for the
 * race. The callback passed to Run gathers the extremes, which are judged after the race.
 */
using Engine.Rendering;
using PDLX.Content.Templates.Cars;
using PDLX.GameData;
using PDLX.RaceEvents;
using Tests.Play;

namespace Tests.Content.Templates.Cars;

public class CarMotionTests
{
    [Theory]
    [InlineData("Emberjack")]
    [InlineData("Cinderlane")]
    [InlineData("HalcyonArrow")]
    [InlineData("Rattlejack")]
    public void No_car_sinks_into_the_road_and_its_front_wheels_still_leave_it(string id)
    {
        using var test = new TestWorld();
        var race = new HeadlessRace(test.World, () => test.AdvanceFrames(1), hasRealCars: true);
        var bodies = race.Services.Resolve<AppConfiguration>().Inventory.GetItems<VehicleBody>().ToArray();
        var car = bodies.First(body => body.ID == $"Vehicle_{id}");
        var group = car.VehicleConfiguration!.PerformanceGroup;

        // The race takes the first car of the group.
        var first = bodies.First(body => body.VehicleConfiguration!.PerformanceGroup == group);
        (first.VehiclePrefab, first.VehicleConfiguration) = (car.VehiclePrefab, car.VehicleConfiguration);
        // The multiplier sits on the body and not in its configuration, so it has to be carried
        // over separately.
        first.WheelieMultiplier = car.WheelieMultiplier;
        race.Begin(new RaceEventOpponentModifier { Type = RaceEventOpponentModifier.OpponentType.NoOpponent }, group);
        var parts = race.Race.PlayerHumanCar!.AbstractVehicleComponents;
        var skin = parts.VehicleBody!.SceneObject.GetComponentsInChildren<MeshRenderer>().First(part => part.SceneObject.Name == "Skin");
        var shell = race.Race.PlayerHumanCar.GetComponent<CarMotion>()!.Shell;
        // The resting height is read before the race runs, so the later difference is the lift of
        // the shell alone.
        var (rest, highestShell) = (shell.LocalPosition.Y, 0f);
        var (lowest, highestWheel) = (float.PositiveInfinity, 0f);

        race.Run(
            () =>
            {
                var place = skin.Transform.LocalToWorld;
                // Vertices are taken to world space before the minimum is sought, since a pitching
                // car can have its lowest point at a different vertex.
                lowest = Math.Min(lowest, skin.ReducedMesh!.Vertices.Min(vertex => Vector3.Transform(vertex.Position, place).Y));
                highestWheel = Math.Max(highestWheel, parts.FrontLeftTire!.Position.Y);
                highestShell = Math.Max(highestShell, shell.LocalPosition.Y);
                return race.IsOver;
            },
            new HeadlessDriver()
        );

        Assert.InRange(lowest, 0f, 0.2f);
        Assert.True(highestWheel > 0.7f);
        // The shell may rise at most 0.05 above its rest, so a wheelie cannot pass by lifting the
        // body off its wheels.
        Assert.InRange(highestShell - rest, 0f, 0.05f);
    }
}
