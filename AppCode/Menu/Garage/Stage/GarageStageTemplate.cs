/*
 * Builds the garage stage in code and returns the component through which the page reaches it. The
 * car object carries the displayer, the camera object carries the orbit, its input and the
 * framing, and the sign hangs from a holder that follows the scene camera. Displayer and sign are
 * made before VehicleFraming, which takes both along with the aim point.
 */
using Engine.Rendering;
using Engine.Rendering.Cameras;
using Engine.Text;
using Engine.UI;
using PDLX.Gameplay.Cameras;
using PDLX.Kit;
using PDLX.Kit.Controls;

namespace PDLX.Menu.Garage.Stage;

/// <summary>The car's place, the orbiting camera and the sign over the car. The room around them is content.</summary>
public static class GarageStageTemplate
{
    /// <summary>
    /// Scales canvas units to metres: at full scale the sign of 330 by 32 units is about 3.47 m
    /// wide and 0.34 m high.
    /// </summary>
    private const float SignMetersPerUnit = 0.0105f;
    /// <summary>
    /// Shared by the orbit's starting angle and the holder's parked yaw, so that the two stay
    /// matched when it changes.
    /// </summary>
    private const float FirstViewDegrees = 128f;

    /// <summary>Above the widest view. The player may have turned the camera, so a sign parked in sight could be read from behind.</summary>
    private const float ParkedSignMeters = 9f;

    /// <param name="camera">The scene's camera, whose brain follows the orbiting one.</param>
    public static GarageStage Build(Camera camera)
    {
        var stage = new SceneObject("Garage stage");
        var car = new SceneObject("Car", stage);
        var focus = new SceneObject("Focus", stage).Transform;
        var aim = new SceneObject("Aim", stage).Transform;
        // Both points start at the same height but are separate objects, because VehicleFraming is
        // handed only the aim.
        focus.LocalPosition = aim.LocalPosition = new Vector3(0f, 0.6f, 0f);

        var shot = new SceneObject("Garage camera", stage);
        shot.AddComponent(new VirtualCamera { TrackingTarget = focus, LookAtTarget = aim });
        var orbit = shot.AddComponent(
            new OrbitalFollow
            {
                Radius = 7.2f,
                HorizontalAxis = new OrbitAxis(FirstViewDegrees, -180f, 180f, wraps: true),
                VerticalAxis = new OrbitAxis(7f, 0f, 28f),
                RadialAxis = new OrbitAxis(1f, 0.7f, 1.2f),
            }
        );
        shot.AddComponent(new RotationComposer { ScreenPosition = new Vector2(0.035f, 0.02f), Damping = 0f });
        shot.AddComponent<PinchZoomManager>();
        shot.AddComponent<CameraRigRecenterOnDeactivate>();
        var displayer = car.AddComponent<GarageVehicleDisplayer>();
        var sign = AddSign(stage, camera);
        shot.AddComponent(
            new VehicleFraming
            {
                Displayer = displayer,
                Sign = sign.Transform,
                Aim = aim,
            }
        );

        // The stage exposes the sign's holder, not the sign itself, so switching it covers both.
        // The input starts locked, which is separate from the IsEnabled flag that
        // GarageVehicleSwapper switches.
        return stage.AddComponent(
            new GarageStage
            {
                Displayer = displayer,
                Sign = sign.Parent!,
                Orbit = orbit,
                CameraInput = shot.AddComponent(new OrbitByHand { RespectsUi = true, IsLocked = true }),
            }
        );
    }

    /// <returns>The sign, whose parent follows the camera.</returns>
    private static SceneObject AddSign(SceneObject stage, Camera camera)
    {
        var holder = new SceneObject("Car sign", stage);
        // VehicleDataFollowCamera records this position, yaw and scale as its parked pose when it
        // starts, so they must be set by then.
        holder.Transform.LocalPosition = new Vector3(0f, ParkedSignMeters, 0f);
        // 128 + 180 = 308 degrees, the opposite of the first view, just as the follower keeps its
        // yaw opposite to the camera's.
        holder.Transform.LocalEulerAngles = new Vector3(0f, FirstViewDegrees + 180f, 0f);
        holder.Transform.LocalScale = new Vector3(SignMetersPerUnit);
        // At 3 m ahead the follower settles at 3 / 10.1 of the holder's scale, about 0.0031, which
        // makes the sign roughly 1 m wide there.
        holder.AddComponent(new VehicleDataFollowCamera { TargetCamera = camera, FacingViewportPosition = new Vector3(0.57f, 0.83f, 3f) });

        // The holder faces the camera, and a canvas is read from behind.
        var sign = SceneObject.CreateUi("Sign", holder);
        sign.AddComponent(new Canvas { Mode = CanvasMode.World, Camera = camera });
        sign.Rect.SetSize(new Vector2(330f, 32f));
        sign.AddSurface(Surfaces.Row, leans: true).IsHitTarget = false;
        // With the holder at 308 degrees this gives 488, or 128 again: the canvas points the same
        // way as the camera.
        sign.Transform.LocalEulerAngles = new Vector3(0f, 180f, 0f);
        sign.AddComponent(
            new VehicleClassSign
            {
                Text = sign.Fill(12f, 0f, 12f)
                    .AddText(
                        "",
                        Lettering.Display(18f) with
                        {
                            AutoSize = (11f, 18f),
                            Wraps = false,
                        },
                        Palette.Chalk,
                        HorizontalAlignment.Center
                    ),
            }
        );
        return sign;
    }
}
