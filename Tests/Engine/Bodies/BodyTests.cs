/*
 * Runs a Body in a TestWorld and compares its movement, forces and trigger contacts with numbers
 * worked out by hand. CreateCar builds the car, and a Driver on the same object acts inside the
 * fixed steps: FixedUpdate calls its Drive delegate, and a trigger contact calls OnTriggerEntered.
 * The Driver keeps what it saw there, so that the assertions can read it after the run. Its
 * delegates therefore have to be set before the frames that should use them.
 */
using Engine.Bodies;

namespace Tests.Engine.Bodies;

public class BodyTests
{
    /// <summary>
    /// A frame of this length makes one fixed step with nothing left over, which the 50 rounds and
    /// the speeds below count on.
    /// </summary>
    private const double Step = 0.02;

    [Fact]
    public void Forces_damping_and_steps_give_the_same_run_every_time()
    {
        using var test = new TestWorld();
        var body = CreateCar(test);
        var driver = body.SceneObject.AddComponent<Driver>();
        driver.Drive = () =>
        {
            body.AddForce(new Vector3(0, 4000, 8000));
            body.AddForce(Vector3.UnitX, ForceMode.Acceleration);
            // Acceleration mode multiplies by the mass, so 1 along X shows up as 1000. The sum is
            // empty again after the step, so it has to be read in here.
            driver.Seen = body.AccumulatedForce;
        };
        body.LinearDamping = 0.5f;

        for (var i = 0; i < 50; i++)
            test.World.RunFrame(Step);

        var (speed, way) = (0f, 0f);
        for (var i = 0; i < 50; i++)
        {
            // 8000 / 1000 = 8 is added first, then damping takes 0.5 * 0.02 = 0.01 of the speed,
            // and the way uses the new speed. Another order gives other results.
            speed = (speed + (8f * 0.02f)) * 0.99f;
            way += speed * 0.02f;
        }

        Assert.Equal(speed, body.LinearVelocity.Z, 1e-4f);
        Assert.Equal(way, body.Position.Z, 1e-4f);
        Assert.Equal((0f, 1000f), (body.Position.Y, driver.Seen.X));
        Assert.Equal(Vector3.Zero, body.AccumulatedForce);
    }

    [Fact]
    public void The_object_is_drawn_between_two_steps_and_stands_where_the_body_is_inside_one()
    {
        using var test = new TestWorld();
        var body = CreateCar(test);
        body.LinearVelocity = new Vector3(0, 0, 100);
        var driver = body.SceneObject.AddComponent<Driver>();
        driver.Drive = () => driver.Seen = body.Transform.Position - body.Position;

        // One step of 0.02 fits and 0.01 is left, half a step, so the object is drawn halfway
        // between 0 and 2. The next frame again makes one step and leaves 0.01, which gives 3
        // between 2 and 4.
        test.World.RunFrame(0.03);
        Assert.Equal((2f, 1f), (body.Position.Z, body.Transform.Position.Z));
        test.World.RunFrame(0.02);
        Assert.Equal((4f, 3f), (body.Position.Z, MathF.Round(body.Transform.Position.Z, 4)));
        Assert.Equal(Vector3.Zero, driver.Seen);

        // Whoever moves the object moves the body with it and loses no way.
        body.Transform.Position += Vector3.UnitX;
        // The object was drawn at Z 3, yet the body keeps its 4: only the shift of 1 is passed on.
        Assert.Equal(new Vector3(1, 0, 4), body.Position);
        test.World.RunFrame(0.0);
        Assert.Equal(1f, body.Transform.Position.X);

        body.Position = new Vector3(0, 0, -50);
        Assert.Equal(-50f, body.Transform.Position.Z);
    }

    [Fact]
    public void A_kinematic_body_has_the_speed_that_its_moves_take()
    {
        using var test = new TestWorld();
        var body = CreateCar(test);
        body.LinearVelocity = new Vector3(0, 0, 30);
        body.IsKinematic = true;
        Assert.Equal(Vector3.Zero, body.LinearVelocity);

        var turn = Rotations.FromEulerDegrees(0, 1, 0);
        body.SceneObject.AddComponent<Driver>().Drive = () =>
        {
            body.AddForce(Vector3.UnitX, ForceMode.Impulse);
            // 0.5 m in 0.02 s makes 25 m/s, and 1 degree makes 50 degrees a second. The impulse
            // must do nothing, so X stays 0.
            body.MoveTo(body.Position + new Vector3(0, 0, 0.5f), turn * body.Rotation);
        };
        test.World.RunFrame(Step);
        test.World.RunFrame(Step);

        Assert.Equal(25f, body.LinearVelocity.Z, 1e-3f);
        Assert.Equal(50f, body.AngularVelocity.Y, 0.05f);
        Assert.Equal(new Vector3(0, 0, 1), body.Position);
    }

    [Fact]
    public void A_push_beside_the_centre_turns_the_nose_to_that_side()
    {
        using var test = new TestWorld();
        var body = CreateCar(test);
        body.InertiaSize = new Vector3(2, 1, 4);

        // The lever of 1.2 along Z and the force of 500 along X give a torque of 600 about +Y,
        // which swings +Z towards +X.
        body.AddForceAtPoint(new Vector3(500, 0, 0), body.WorldCenterOfMass + (Vector3.UnitZ * 1.2f));
        test.World.RunFrame(Step);
        test.World.RunFrame(Step);

        Assert.True(Vector3.Transform(Vector3.UnitZ, body.Rotation).X > 0);
        Assert.True(body.Position.X > 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_trigger_is_entered_once_and_the_crossing_can_be_timed_exactly(bool isKinematic)
    {
        using var test = new TestWorld();
        var body = CreateCar(test);
        (body.IsKinematic, body.LinearVelocity) = (isKinematic, new Vector3(0, 0, isKinematic ? 0 : 100));
        var line = test.Scene.Create("line");
        line.Transform.Position = new Vector3(0, 0, 203);
        line.AddComponent<BoxCollider>().IsTrigger = true;
        var driver = body.SceneObject.AddComponent<Driver>();
        // 2 m in a step of 0.02 s equal the 100 m/s of the other case, so both expect the same
        // time.
        if (isKinematic)
            driver.Drive = () => body.MoveTo(body.Position + new Vector3(0, 0, 2), body.Rotation);

        test.Advance(3);

        // The bumper is two metres ahead of the body's middle, the line's near side at 202.5.
        Assert.Equal((200.5 / 100, 1), (Math.Round(driver.CrossedAt, 3), driver.Entered));
    }

    [Fact]
    public void A_body_that_leaves_the_scene_at_a_trigger_enters_no_other_one_until_it_is_back()
    {
        using var test = new TestWorld();
        var driver = CreateCar(test).SceneObject.AddComponent<Driver>();
        // Both triggers stand at the origin, on the car. Switching the object off in the first
        // call has to hold back the second.
        for (var i = 0; i < 2; i++)
            test.Scene.Create("line").AddComponent<BoxCollider>().IsTrigger = true;
        driver.Arrived = () => driver.SceneObject.IsActive = false;

        test.Advance(0.1);
        Assert.Equal(1, driver.Entered);

        driver.Arrived = null;
        driver.SceneObject.IsActive = true;
        test.Advance(0.1);
        // Coming back counts as a new contact with both: 1 + 2 = 3.
        Assert.Equal(3, driver.Entered);
    }

    private static Body CreateCar(TestWorld test)
    {
        var car = test.Scene.Create("car");
        car.AddComponent(new BoxCollider { Size = new Vector3(2, 1, 4) });
        return car.AddComponent(new Body { Mass = 1000, AngularDamping = 0 });
    }

    private sealed class Driver : Component, ITriggerListener
    {
        public Action? Drive { get; set; }

        public Action? Arrived { get; set; }

        public Vector3 Seen { get; set; }

        public int Entered { get; private set; }

        public double CrossedAt { get; private set; }

        public void OnTriggerEntered(BoxCollider trigger, Body body)
        {
            Entered++;
            // The point 10 m ahead is pulled back to the nose, and the trigger's point nearest the
            // origin lies on its near side, so this suits only a drive along +Z from the origin.
            // After step 101 the nose is at 204, which is 1.5 past 202.5.
            var overshoot = body.ClosestPointOnBounds(body.Position + (Vector3.UnitZ * 10)).Z - trigger.ClosestPoint(Vector3.Zero).Z;
            // FixedTime is the start of the step: 2.00 + 0.02 - 1.5 / 100 = 2.005. A speed of 0
            // gives an infinity or NaN here, not an exception.
            CrossedAt = Clock.FixedTime + Clock.FixedDeltaTime - (overshoot / body.LinearVelocity.Z);
            Arrived?.Invoke();
        }

        protected override void FixedUpdate() => Drive?.Invoke();
    }
}
