/*
 * Builds the race-only objects of a car and returns the component that refers to them. Add is the
 * way in: effects, tyre animator, aiming line and replay points go under one object below the
 * given parent, while the targets of the following cameras go under the car's own object. Places
 * are worked out from the model's box, axles, pipe ends and eyes. The car's four tyres are read
 * once while the animator is built, so they have to be set before Add is called.
 */
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using Engine.Rendering.Particles;
using Engine.UI;
using PDLX.Content.Art.Cars;
using PDLX.Content.Art.Effects;
using PDLX.Content.Art.Shaders;
using PDLX.Shared;

namespace PDLX.Content.Templates.Cars;

/// <summary>Adds what a car needs in a race only: smoke, fire, skidmarks, the aiming line and the points of its cameras.</summary>
internal static class RaceGear
{
    private const float LaunchFlameSeconds = 0.8f;
    private const float ShiftFlameSeconds = 0.5f;

    /// <summary>Metres for each unit of the aiming line.</summary>
    private const float AimingScale = 0.03f;

    /// <summary>How steeply it climbs, in degrees.</summary>
    private const float AimingRise = 11f;

    /// <summary>
    /// Both ends are 1, so a factor read from it joins its resting value without a jump; the peak
    /// of 1.7 lies at 0.35 of the span.
    /// </summary>
    private static readonly AnimationCurve FlameBoost = AnimationCurve.Smooth((0f, 1f), (0.35f, 1.7f), (1f, 1f));
    /// <summary>
    /// One material serves the heat quads of all cars, so a value set on it shows on every one of
    /// them.
    /// </summary>
    private static readonly Material Haze = new(ShaderFiles.Surface("Haze"), "heat");

    public static CommonVehicleComponents Add(CarModel model, SceneObject parent, AbstractVehicleComponents car)
    {
        var gear = new SceneObject("Race", parent);
        var (kind, box) = (model.Kind, model.Box);

        // Cameras that follow the car must not rear up with it.
        var level = new SceneObject("Cameras", car.SceneObject);
        // Positive z points to the front: the boost sits at box.Min.Z, the tail, and the trunk
        // camera 0.3 behind it. Wheel cameras stand outside their axle's X, by 0.45 in front and
        // 0.55 at the rear. Hood and roof ask TopAt for the body's height at their own z, so the z
        // in both places of such a line must stay the same.
        return gear.AddComponent(
            new CommonVehicleComponents
            {
                BoostEffect = Inactive(CarEffects.AddBoost(gear, new Vector3(0f, 0.2f, box.Min.Z))),
                VFXComponents = AddEffects(model, gear),
                VehicleTireAnimator = AddTireAnimator(model, gear, car),
                AimingArrowContainer = AddAimingLine(gear, new Vector3(0f, box.Max.Y, box.Center.Z)),
                CameraTarget = Point(level, "Camera target", new Vector3(0f, 0.9f, kind.Front.Z * 0.4f)),
                FollowCameraTarget = Point(level, "Follow camera target", new Vector3(0f, box.Max.Y * 0.8f, 0.4f)),
                LookBehindCameraTarget = Point(level, "Look-behind camera target", new Vector3(0f, 1f, kind.Front.Z)),
                FollowDistance = kind.FollowDistance,
                StartHeightOffset = kind.StartCameraHeight,
                ReplayPoints = new CommonVehicleComponents.ReplayCameraPoints
                {
                    FrontLeftWheel = Point(gear, "Front left wheel", new Vector3(-kind.Front.X - 0.45f, kind.Front.Radius, kind.Front.Z)),
                    FrontRightWheel = Point(gear, "Front right wheel", new Vector3(kind.Front.X + 0.45f, kind.Front.Radius, kind.Front.Z)),
                    BackLeftWheel = Point(gear, "Back left wheel", new Vector3(-kind.Rear.X - 0.55f, kind.Rear.Radius, 0f)),
                    BackRightWheel = Point(gear, "Back right wheel", new Vector3(kind.Rear.X + 0.55f, kind.Rear.Radius, 0f)),
                    FirstPerson = Point(gear, "First person", kind.Eyes),
                    Hood = Point(gear, "Hood", new Vector3(0f, model.TopAt(kind.Front.Z * 0.72f) + 0.28f, kind.Front.Z * 0.72f)),
                    Roof = Point(gear, "Roof", new Vector3(0f, model.TopAt(kind.Eyes.Z) + 0.35f, kind.Eyes.Z)),
                    Trunk = Point(gear, "Trunk", new Vector3(0f, box.Max.Y * 0.9f, box.Min.Z - 0.3f)),
                },
            }
        );
    }

    /// <summary>
    /// The pipe ends decide how many effects there are. Two pipes on each side give four flames,
    /// but two lights, two race plumes, two idle plumes and two heat quads; a model without pipes
    /// gets empty arrays.
    /// </summary>
    private static VehicleVFXComponents AddEffects(CarModel model, SceneObject gear)
    {
        var pipes = model.PipeEnds;
        var rear = model.Kind.Rear;
        // Spray, puffs and burnout smoke share these two places at the rear wheels, 8 cm above the
        // ground and 25 cm behind z = 0.
        var tyres = new[] { new Vector3(-rear.X, 0.08f, -0.25f), new Vector3(rear.X, 0.08f, -0.25f) };

        gear.AddComponent(new WheelSpray { Tyres = [.. tyres.Select(place => CarEffects.AddSpray(gear, place))] });

        // Smoke comes from one pipe a side, or eight plumes would hide the car.
        var outer = pipes.GroupBy(pipe => pipe.Position.X > 0f).Select(side => side.First()).ToArray();
        // The array is needed because the flames are read twice below; a lazy sequence would
        // create a second set on the second read.
        var flames = pipes.Select(pipe => CarEffects.AddFlame(gear, pipe.Position, Turn(pipe), model.Kind.FlameLength)).ToArray();
        // A pipe at X = 0 counts with the negative side, so a single central pipe still gets one
        // light. The light hangs on the flame's own object and so follows its place and turn.
        foreach (var side in flames.GroupBy(flame => flame.Transform.LocalPosition.X > 0f))
            side.First().SceneObject.AddComponent(new FlameLight { Flame = side.First(), Length = model.Kind.FlameLength });
        return gear.AddComponent(
            new VehicleVFXComponents
            {
                FlameBoost = FlameBoost,
                FlameBoostDurationLaunch = LaunchFlameSeconds,
                FlameBoostDurationShift = ShiftFlameSeconds,
                ShowFlamesWhenNotShifting = model.Kind.BurnsAllTheWay,
                FlameEffects = [.. flames],
                RaceExhaustEffects = [.. outer.Select(pipe => Turned(CarEffects.AddRaceExhaust(gear, pipe.Position), pipe))],
                RaceExhaustTrail = CarEffects.AddExhaustTrail(gear, new Vector3(0f, 0.4f, model.Box.Min.Z)),
                IdleExhaustEffects = [.. outer.Select(pipe => Turned(CarEffects.AddIdleExhaust(gear, pipe.Position), pipe))],
                SmokePuffEffects = [.. tyres.Select(place => CarEffects.AddSmokePuff(gear, place))],
                BurnoutSmokeEffects = [.. tyres.Select(place => CarEffects.AddTyreSmoke(gear, place))],
                HeatEffects = [.. outer.Select(pipe => AddHeat(gear, pipe))],
            }
        );

        static Vector3 Turn(PipeEnd pipe) => Rotations.Looking(pipe.Direction).ToEulerDegrees();

        static ParticleSystem Turned(ParticleSystem smoke, PipeEnd pipe)
        {
            smoke.Transform.LocalEulerAngles = Turn(pipe);
            return smoke;
        }
    }

    /// <summary>
    /// The quad spans 0.56 across and 0.1 to 0.9 above the pipe's mouth. It takes over the pipe's
    /// position but not its direction, unlike the smoke, so the haze stands upright however the
    /// pipe points.
    /// </summary>
    private static MeshRenderer AddHeat(SceneObject gear, PipeEnd pipe)
    {
        var quad = new MeshBuilder();
        quad.Quad(new Vector3(-0.28f, 0.1f, 0f), new Vector3(-0.28f, 0.9f, 0f), new Vector3(0.28f, 0.9f, 0f), new Vector3(0.28f, 0.1f, 0f));
        var heat = new SceneObject("Heat", gear).AddComponent(
            new MeshRenderer
            {
                Mesh = quad.Build("heat"),
                Materials = [Haze],
                CastsShadows = false,
            }
        );
        heat.Transform.LocalPosition = pipe.Position;
        return heat;
    }

    private static VehicleTireAnimator AddTireAnimator(CarModel model, SceneObject gear, AbstractVehicleComponents car)
    {
        // A wheel rolls 2πr metres in a turn, so the rate is 360 / 2πr = 180 / πr; a radius of
        // 0.35 gives about 164 degrees for each metre. The rear radius sets the one rate that the
        // animator gets.
        return gear.AddComponent(
            new VehicleTireAnimator
            {
                FrontLeftTire = car.FrontLeftTire,
                FrontRightTire = car.FrontRightTire,
                BackLeftTire = car.BackLeftTire,
                BackRightTire = car.BackRightTire,
                FrontSkidmarks = [Skidmark(model.Kind.Front, -1f), Skidmark(model.Kind.Front, 1f)],
                BackSkidmarks = [Skidmark(model.Kind.Rear, -1f), Skidmark(model.Kind.Rear, 1f)],
                TireRotationDegreesPerMeter = 180f / (MathF.PI * model.Kind.Rear.Radius),
            }
        );

        // A side of -1 is left and 1 is right, which mirrors the axle's X. The mark starts at
        // ground height and is a tenth narrower than the tyre.
        TrailRenderer Skidmark(Art.Cars.Kinds.Axle axle, float side) =>
            CarEffects.AddSkidmark(gear, new Vector3(axle.X * side, 0f, axle.Z), axle.Width * 0.9f);
    }

    /// <summary>Climbs before the car like a ramp, so that no roof hides it.</summary>
    private static RectTransform AddAimingLine(SceneObject gear, Vector3 roof)
    {
        var line = SceneObject.CreateUi("Aiming line", gear);
        line.AddComponent(new Canvas { Mode = CanvasMode.World });
        line.Rect.SetSize(new Vector2(600f, 1600f));
        line.Transform.LocalPosition = roof;
        // Tipping the upright canvas by 79 degrees leaves it 11 above level. At 0.03 metres a
        // unit, its 600 by 1600 units measure 18 by 48 metres and climb about 9 metres from end to
        // end.
        line.Transform.LocalEulerAngles = new Vector3(90f - AimingRise, 0f, 0f);
        line.Transform.LocalScale = new Vector3(AimingScale);
        return line.Rect;
    }

    private static Transform Point(SceneObject gear, string name, Vector3 place)
    {
        var point = new SceneObject(name, gear).Transform;
        point.LocalPosition = place;
        return point;
    }

    private static ParticleSystem Inactive(ParticleSystem effect)
    {
        // Switches off the whole object and not just its emission, so other code must activate it
        // before the effect can show.
        effect.SceneObject.IsActive = false;
        return effect;
    }
}
