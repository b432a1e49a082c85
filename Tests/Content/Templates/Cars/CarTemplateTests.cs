/*
 * Instantiates the cars listed in CarLibrary.Ids one after another through the content system and
 * checks their geometry and the parts that a race uses. Each car is loaded, given two frames,
 * examined and released before the next one is asked for.
 */
using PDLX.Content.Art.Cars;
using PDLX.Content.Templates.Cars;
using PDLX.Shared;

namespace Tests.Content.Templates.Cars;

public class CarTemplateTests
{
    [Fact]
    public void A_loaded_car_stands_on_its_wheels_and_has_all_that_a_race_takes_hold_of()
    {
        using var test = new TestWorld();
        CarTemplates.Register(test.World);
        foreach (var id in CarLibrary.Ids)
        {
            var handle = test.World.Content.InstantiateAsync(CarTemplates.AddressOf(id));
            test.AdvanceUntil(() => handle.IsDone, id);
            var car = handle.Result!.GetComponent<AbstractVehicleComponents>()!;
            test.AdvanceFrames(2);

            // Minimum and maximum cancel out when the car is centred on X = 0: -0.9 and 0.9 give
            // 0. The comparison is to two decimals.
            Assert.Equal(0f, car.VehicleRb!.WorldBounds.Min.X + car.VehicleRb.WorldBounds.Max.X, 2);
            // The body has to reach at least to the front axle and at most 1.4 beyond it.
            Assert.InRange(car.VehicleRb.WorldBounds.Max.Z, car.FrontLeftTire!.Position.Z, car.FrontLeftTire.Position.Z + 1.4f);
            Assert.All(
                new[] { car.FrontLeftTire, car.FrontRightTire!, car.BackLeftTire!, car.BackRightTire! },
                tire =>
                    Assert.InRange(
                        tire.SceneObject.GetComponentInChildren<global::Engine.Rendering.MeshRenderer>()!.Bounds.Min.Y,
                        -0.01f,
                        0.01f
                    )
            );

            var common = car.CommonVehicleComponents!;
            Assert.NotEmpty(common.VFXComponents!.FlameEffects!);
            // Flames must be present but switched off at the start, while the idle exhaust already
            // runs.
            Assert.False(common.VFXComponents.FlameEffects![0]!.SceneObject.IsActive);
            Assert.True(common.VFXComponents.IdleExhaustEffects![0]!.IsActiveAndEnabled);
            Assert.True(common.ReplayPoints.Roof!.Position.Y > common.ReplayPoints.FirstPerson!.Position.Y);
            handle.Release();
            test.AdvanceFrames(1);
        }
    }
}
