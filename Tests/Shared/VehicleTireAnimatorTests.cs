/*
 * Builds a car from bare scene objects and checks how its tyre transforms turn for a given
 * distance, wheelspin and steering. Each test takes a new car from BuildCar, makes one
 * UpdateTireRotation call and reads the tyres' rotations.
 */
using PDLX.Shared;

namespace Tests.Shared;

public class VehicleTireAnimatorTests
{
    /// <summary>
    /// A turn of 163 degrees for one metre fits a radius of about 0.35 m, as 1 / 0.35 radians is
    /// roughly 163 degrees.
    /// </summary>
    [Theory]
    [InlineData("a metre rolls all tyres", 1f, 0f, 163f, 163f)]
    [InlineData("wheelspin turns the back ones only", 0f, 1f, 0f, 163f)]
    public void Tyres_turn_with_the_way(string rule, float distance, float wheelspin, float front, float back)
    {
        var car = BuildCar();

        car.VehicleTireAnimator!.UpdateTireRotation(distance, wheelspin, 0f);

        Assert.True(IsTurned(car.FrontLeftTire!, Vector3.UnitX, front), rule);
        Assert.True(IsTurned(car.BackRightTire!, Vector3.UnitX, back), rule);
    }

    [Fact]
    public void Front_tyres_steer_about_the_cars_upright_axis_even_when_their_parent_is_turned()
    {
        var car = BuildCar();
        // Turned this way, the parent's own upright axis lies along the world's X, so steering
        // about it would move the tyre's direction into Y instead of X.
        car.PitchLayer!.LocalEulerAngles = new Vector3(0f, 0f, 90f);

        car.VehicleTireAnimator!.UpdateTireRotation(0f, 0f, 1f);

        var ahead = Vector3.Transform(Vector3.UnitZ, car.FrontRightTire!.Rotation);
        // Full steering gives 30 degrees, whose sine is 0.5.
        Assert.Equal(0.5f, ahead.X, 3);
        Assert.Equal(0f, ahead.Y, 3);
        Assert.True(IsTurned(car.BackLeftTire!, Vector3.UnitX, 0f));
    }

    private static AbstractVehicleComponents BuildCar()
    {
        var root = new SceneObject("car");
        var layer = new SceneObject("layer", root);
        var car = root.AddComponent(
            new AbstractVehicleComponents
            {
                PitchLayer = layer.Transform,
                FrontLeftTire = new SceneObject("front left", layer).Transform,
                FrontRightTire = new SceneObject("front right", layer).Transform,
                BackLeftTire = new SceneObject("back left", layer).Transform,
                BackRightTire = new SceneObject("back right", layer).Transform,
            }
        );
        var common = new SceneObject("common", root).AddComponent<CommonVehicleComponents>();
        car.CommonVehicleComponents = common;
        common.VehicleTireAnimator = common.SceneObject.AddComponent<VehicleTireAnimator>();
        Assert.True(common.VehicleTireAnimator.ResolveTireReferences());
        return car;
    }

    /// <summary>
    /// A rotation and its negated quaternion are the same turn, hence the absolute value. The limit
    /// lets about half a degree pass.
    /// </summary>
    private static bool IsTurned(Transform tire, Vector3 axis, float degrees) =>
        MathF.Abs(Quaternion.Dot(tire.LocalRotation, Rotations.AboutAxis(axis, degrees))) > 0.99999f;
}
