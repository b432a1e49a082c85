/*
 * Builds the camera sets of a replay and hands them over in one ReplayCameraComponents, grouped by
 * the part of the race they are for. Moving, BothCars, Riding and TopDown each describe one kind
 * of shot: they start with Create, which makes a set and its camera, and end with Direct, which
 * adds a timeline with a single track. That track moves the camera where the shot has places of
 * its own along the strip, and changes only the field of view where the shot follows a car.
 */
using Engine.Rendering.Cameras;
using Engine.Rendering.Timelines;
using PDLX.Content.Art.Places;
using PDLX.Shared;
using static PDLX.Shared.ReplayCameraComponents;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>The replay cameras. The replay director chooses what most of them follow: the driver, or a point on a car.</summary>
public sealed class ReplayRig(SceneObject race, Transform playerTarget, Transform opponentTarget)
{
    /// <summary>
    /// The length of every track here: the second key of each pose track and the end of each zoom
    /// curve.
    /// </summary>
    private const float Seconds = 4f;
    /// <summary>
    /// In Build, Finish on the left of an assignment is a member of the object being filled, while
    /// Finish in a sum such as Finish + 9f is this Z position.
    /// </summary>
    private const float Finish = TrackLayout.FinishZ;

    /// <summary>Just inside the walls.</summary>
    private const float TrackSide = 6.5f;

    /// <summary>The time slip covers the left of the picture, so the cars show right of its middle.</summary>
    private static readonly Vector2 Aside = new(0.15f, 0f);

    /// <summary>The middle of what the time slip leaves free, for two cars side by side.</summary>
    private static readonly Vector2 FreeMiddle = new(0.21f, 0f);

    private readonly SceneObject root = new("Replay cameras", race);

    /// <summary>
    /// Call it once: each call adds another component and another scene object for each set under
    /// the same root. The sets are created while the initializer is evaluated, so they are complete
    /// when AddComponent receives the component. Moving and BothCars take the start and end of a
    /// glide; where both are equal, as for the wall cameras at Z 130, the camera stays in its place
    /// and only turns and zooms. Calls of Moving that name no target leave it null for the replay
    /// director to fill.
    /// </summary>
    public ReplayCameraComponents Build() =>
        root.AddComponent(
            new ReplayCameraComponents
            {
                Establishing = new EstablishingCameras
                {
                    FrontCenter = BothCars("Front", new(0f, 1.4f, 40f), new(0f, 2.6f, 44f)),
                    FrontPlayerSide = Moving("Front, player's side", 36f, new(5.8f, 0.6f, 9f), new(4f, 1f, 8f), playerTarget),
                    FrontOpponentSide = Moving("Front, opponent's side", 36f, new(-5.8f, 0.6f, 9f), new(-4f, 1f, 8f), opponentTarget),
                    BackPlayerSide = Moving("Back, player's side", 42f, new(6.2f, 1.2f, -13f), new(5.2f, 1.9f, -12f), playerTarget),
                    BackOpponentSide = Moving("Back, opponent's side", 42f, new(-6.2f, 1.2f, -13f), new(-5.2f, 1.9f, -12f), opponentTarget),
                },
                PreLaunch = new PreLaunchCameras
                {
                    BackCenter = BothCars("Back", new(0f, 3.4f, -50f), new(0f, 4.2f, -46f)),
                    SideCarView = Moving("Flank", 34f, new(TrackSide, 0.7f, -4.4f), new(TrackSide, 0.8f, -1.6f), playerTarget),
                    FrontPlayerSide = Moving("Nose, player's side", 30f, new(5.4f, 0.45f, 6f), new(4.9f, 0.5f, 5.4f), playerTarget),
                    FrontOpponentSide = Moving("Nose, opponent's side", 30f, new(-5.4f, 0.45f, 6f), new(-4.9f, 0.5f, 5.4f), opponentTarget),
                },
                Launch = new LaunchCameras
                {
                    FrontCenter = Moving("Launch from the front", 40f, new(0.4f, 0.6f, 22f), new(0.4f, 0.7f, 20f), playerTarget),
                    SideView = Moving("Launch from the side", 44f, new(TrackSide, 0.6f, 3f), new(TrackSide, 0.7f, 7f), playerTarget),
                    TracksidePlayerSide = Moving(
                        "Launch from the wall",
                        38f,
                        new(TrackSide, 1f, 16f),
                        new(TrackSide, 1f, 16f),
                        playerTarget
                    ),
                    BehindForward = Moving("Launch from behind", 44f, new(1.2f, 0.7f, -12f), new(1.4f, 1.1f, -10f), playerTarget),
                },
                Race = new RaceCameras
                {
                    BackRightWheel = Riding("On the rear wheel", 62f, new(0.25f, 0.25f, -1.7f), new(-0.9f, 0.2f, 6f)),
                    FrontRightWheel = Riding("On the front wheel", 58f, new(0.35f, 0.2f, 1.4f), new(-1.1f, 0.3f, -5f)),
                    TracksidePlayerSide = Moving("Wall, player's side", 34f, new(TrackSide, 1f, 130f), new(TrackSide, 1f, 130f)),
                    TracksideOpponentSide = Moving("Wall, opponent's side", 34f, new(-TrackSide, 1f, 130f), new(-TrackSide, 1f, 130f)),
                    Roof = Riding("On the roof", 64f, new(0f, 0.35f, -1.2f), new(0f, -0.2f, 9f)),
                    UpTracksidePlayerSide = Moving("Over the wall", 30f, new(11f, 7f, 165f), new(11f, 6f, 175f)),
                    TracksideCenter = Moving("Between the lanes", 30f, new(0f, 0.5f, 175f), new(0f, 0.5f, 175f)),
                },
                Finish = new FinishCameras
                {
                    TracksideOpponentSide = Moving(
                        "Finish, opponent's side",
                        36f,
                        new(-TrackSide, 0.8f, Finish + 9f),
                        new(-TrackSide, 0.8f, Finish + 9f)
                    ),
                    TracksidePlayerSide = Moving(
                        "Finish, player's side",
                        36f,
                        new(TrackSide, 0.8f, Finish + 9f),
                        new(TrackSide, 0.8f, Finish + 9f)
                    ),
                    PlayerHood = Riding("On the bonnet", 56f, new(0f, 0.25f, 0.3f), default),
                    PlayerTrunk = Riding("On the boot", 56f, new(0f, 0.7f, -1.6f), default),
                    PhotoFinishTopDown = TopDown(),
                    AngledPlayerSide = Moving(
                        "Gantry, player's side",
                        34f,
                        new(8.6f, 5.2f, Finish + 16f),
                        new(8.6f, 4.6f, Finish + 14f),
                        playerTarget
                    ),
                    AngledOpponentSide = Moving(
                        "Gantry, opponent's side",
                        34f,
                        new(-8.6f, 5.2f, Finish + 16f),
                        new(-8.6f, 4.6f, Finish + 14f),
                        opponentTarget
                    ),
                },
                Universal = new UniversalCameras
                {
                    Launch = Moving("Launch", 42f, new(5.6f, 0.7f, 12f), new(6.2f, 0.9f, 16f)),
                    Race = Riding("Beside the leader", 48f, new(-3f, 0.45f, 8.5f), new(0f, -0.1f, 1f)),
                    Finish = Moving("Finish", 34f, new(0f, 1f, Finish + 26f), new(0f, 1.4f, Finish + 24f)),
                    PhotoFinishPlayerSide = Moving(
                        "Photo finish, player's side",
                        40f,
                        new(TrackSide, 0.7f, Finish + 1.5f),
                        new(TrackSide, 0.7f, Finish + 1.5f)
                    ),
                    PhotoFinishOpponentSide = Moving(
                        "Photo finish, opponent's side",
                        40f,
                        new(-TrackSide, 0.7f, Finish + 1.5f),
                        new(-TrackSide, 0.7f, Finish + 1.5f)
                    ),
                },
            }
        );

    /// <summary>Glides from place to place, keeps its target in the middle and zooms in on it.</summary>
    private CameraSet Moving(string name, float fieldOfView, Vector3 from, Vector3 to, Transform? target = null)
    {
        var (set, camera) = Create(name, fieldOfView, target);
        // Aims at the target itself, without an offset, and holds it at 0.15 across, clear of the
        // time slip. Watching turns the camera and Telephoto zooms, so only the position is left
        // to the track.
        camera.Watching(default, 0.12f, Aside).Handheld(0.2f).SceneObject.AddComponent<Telephoto>();
        // These are places on the strip, not offsets from the car, and without Following nothing
        // else sets the position. Flank, for example, glides along the wall from Z -4.4 to -1.6,
        // which is 2.8 in 4 seconds.
        return Direct(set, camera, new PoseTrack(camera.Transform, new PoseKey(0f, from, default), new PoseKey(Seconds, to, default)));
    }

    /// <summary>Shows both cars on the line from between the lanes: from far away, where the tree between them is no larger than they are.</summary>
    private CameraSet BothCars(string name, Vector3 from, Vector3 to)
    {
        var (set, camera) = Create(name, 44f, playerTarget);
        // The target is the player's car, so the aim is moved across by LaneX to the middle
        // between the lanes, where the camera also stands with X 0. FreeMiddle then shifts that
        // point, and not one of the cars, within the picture.
        camera
            .Watching(new Vector3(-TrackLayout.LaneX, 0f, 0f), 0.12f, FreeMiddle)
            .Handheld(0.1f)
            .SceneObject.AddComponent(new Telephoto { ShownHeight = 10f });
        return Direct(set, camera, new PoseTrack(camera.Transform, new PoseKey(0f, from, default), new PoseKey(Seconds, to, default)));
    }

    /// <summary>Goes with its target and looks at a point beside it; at another car where it is told to.</summary>
    private CameraSet Riding(string name, float fieldOfView, Vector3 offset, Vector3 aim)
    {
        // Starts with the player's car. Offset and aim are relative to the target, so they also
        // fit another car that is assigned later.
        var (set, camera) = Create(name, fieldOfView, playerTarget);
        camera.Following(offset).Watching(aim, place: Aside).Handheld(0.5f);
        // Position and direction already come from Following and Watching, so the field of view is
        // all that is left to animate. On the rear wheel, for example, opens from 62 to 66
        // degrees.
        return Direct(
            set,
            camera,
            new CurveTrack(AnimationCurve.EaseInOut(0f, fieldOfView, Seconds, fieldOfView + 4f), degrees => camera.FieldOfView = degrees)
        );
    }

    /// <summary>Flies over the line with the player, straight above the cars, so that everybody sees who is first.</summary>
    private CameraSet TopDown()
    {
        var (set, camera) = Create("Photo finish from above", 38f, playerTarget);
        // There is no Watching here, so nothing turns the camera away from the 90 degrees that
        // point it straight down. The offset of -7.7 across leaves the player's car right of the
        // middle, where the time slip doesn't cover it.
        camera.Following(new Vector3(-7.7f, 18f, -1f)).Transform.LocalEulerAngles = new Vector3(90f, 0f, 0f);
        // Narrows from 42 to 36 degrees. The 38 given to Create holds only until this track runs.
        return Direct(
            set,
            camera,
            new CurveTrack(AnimationCurve.EaseInOut(0f, 42f, Seconds, 36f), degrees => camera.FieldOfView = degrees)
        );
    }

    private (SceneObject Set, VirtualCamera Camera) Create(string name, float fieldOfView, Transform? target)
    {
        var set = new SceneObject(name, root);
        return (set, set.AddShot(name, fieldOfView, target));
    }

    /// <summary>
    /// Puts the timeline on the set rather than on the camera, and returns both, so that movement
    /// and camera can be controlled separately. The track must already refer to this camera, as
    /// nothing here links the two.
    /// </summary>
    private static CameraSet Direct(SceneObject set, VirtualCamera camera, TimelineTrack track) =>
        new() { Director = set.AddComponent(new TimelinePlayer { Tracks = [track] }), Camera = camera };
}
