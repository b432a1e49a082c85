/*
 * Builds the cameras of a race under one scene object and registers each shot with a selector,
 * together with a condition on the race phase and the chosen camera style. The constructor makes
 * the targets first, since the shots take them as arguments, then the shots around the race, then
 * Dynamic, and last the other racing shots, most of which copy the shake of Dynamic. Show turns
 * the selector's values into the phase and style that the conditions test. Blends refers to shots
 * by name, so its names must match those given to AddShot.
 */
using Engine.Rendering.Cameras;
using PDLX.Gameplay.Cameras;
using PDLX.Shared;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>The cameras of a race: one shot for each phase, and one for each camera style of the race itself.</summary>
internal sealed class RaceRig
{
    /// <summary>The name of all cameras of an intro.</summary>
    public const string Film = "Film";

    // The phases of a race as its cameras know them.
    private const int BeforeStart = 0;
    /// <summary>
    /// Show reads RaceStateValue as a plain integer and compares it with these numbers, so they
    /// must agree with whoever writes that value. BeforeStart, 0, also replaces the state while the
    /// race is loading.
    /// </summary>
    private const int PullBack = 1;
    private const int Launching = 2;
    private const int Racing = 3;
    private const int Over = 4;

    /// <summary>
    /// Must stay above Blends: static initializers run in the order of the text, and Blends goes
    /// through this array. A name that differs from the one given to AddShot would lose its cuts
    /// between styles.
    /// </summary>
    private static readonly string[] RacingShots = ["Dynamic", "Follow", "Locked", "Back", "Driver", "Bonnet", "Free"];

    private readonly SceneObject root;

    public RaceRig(SceneObject race)
    {
        root = new SceneObject("Cameras", race);
        Selector = root.AddComponent<CameraSelector>();
        (PlayerTarget, OpponentTarget) = (
            AddTarget("Player's car", TrackPlaces.PlayerCar),
            AddTarget("Opponent's car", TrackPlaces.OpponentCar)
        );
        (FollowTarget, LookBehindTarget) = (
            AddTarget("Player's car from behind", TrackPlaces.PlayerCar),
            AddTarget("Player's car from ahead", TrackPlaces.PlayerCar)
        );

        var waiting = root.AddShot("Waiting", 52f, PlayerTarget).At(-3.4f, 4.6f, -21f);
        Show(waiting.Watching(new Vector3(-1.5f, 1.2f, 6f)).Handheld(), static (phase, _) => phase == BeforeStart);

        var pullBack = root.AddShot("Pull back", 50f, FollowTarget).Following(new Vector3(-1.7f, 1.8f, -7.3f), new Vector3(0.3f));
        Show(pullBack.Watching(new Vector3(0.1f, 0.6f, 1.5f), 0.3f).Handheld(0.12f), static (phase, _) => phase == PullBack);

        Start = root.AddShot("Start", 50f, FollowTarget).Following(new Vector3(0f, 1.5f, -7.2f), new Vector3(0.5f, 0.4f, 0.3f));
        Show(Start.Watching(new Vector3(0f, 0.6f, 6f), 0.25f).Handheld(0f), static (phase, _) => phase == Launching);

        // Measured from the front axle, so that long cars don't run over the camera. The car rolls below the headline.
        var finish = root.AddShot("Finish", 56f, LookBehindTarget)
            .Following(new Vector3(-2.6f, -0.45f, 4.9f), new Vector3(0.5f, 0.2f, 0.05f));
        Show(
            finish.Watching(new Vector3(-0.1f, -0.05f, -1.2f), place: new Vector2(-0.02f, -0.24f)).Handheld(),
            static (phase, _) => phase == Over
        );

        // Dynamic has to be set before AddRacingShots runs, because Shaking takes the CameraNoise
        // of this shot as its source.
        Dynamic = AddDynamic();
        AddRacingShots();
        // Registers Dynamic a second time, with a condition that always holds, so that a shot
        // still applies when no other condition does, for example for a race state of 5.
        Selector.Show(Dynamic.SceneObject, static _ => true);
    }

    public CameraSelector Selector { get; }

    // The game moves these onto the cars once they are there.

    public Transform PlayerTarget { get; }

    public Transform OpponentTarget { get; }

    /// <summary>
    /// A transform of its own, although it starts at the same place as PlayerTarget, so that the
    /// two can be moved apart. Pull back, Start, Follow and Locked use it.
    /// </summary>
    public Transform FollowTarget { get; }

    public Transform LookBehindTarget { get; }

    public VirtualCamera Start { get; }

    public VirtualCamera Dynamic { get; }

    /// <summary>
    /// Cameras blend, except where the blend would pass through a car, and for a change of style, which must also show in a paused race.
    /// </summary>
    public static IReadOnlyList<CustomCameraBlend> Blends { get; } =
    [
        .. RacingShots.SelectMany(static _ => RacingShots, static (from, to) => new CustomCameraBlend(from, to, CameraBlend.Cut)),
        new("", Film, CameraBlend.Cut),
        new("", "Finish", CameraBlend.Cut),
        new("Finish", "", CameraBlend.Cut),
        new("", "Driver", CameraBlend.Cut),
        new("", "Bonnet", CameraBlend.Cut),
        new("", "Back", CameraBlend.Cut),
        new("", "Pull back", new CameraBlend(CameraBlendStyle.EaseOut, 1.1f)),
        new("Start", "", new CameraBlend(CameraBlendStyle.EaseInOut, 0.6f)),
    ];

    /// <summary>Pulls away behind the car when it takes off, and catches up.</summary>
    private VirtualCamera AddDynamic()
    {
        var dynamic = root.AddShot("Dynamic", 54f, PlayerTarget);
        dynamic.Transform.LocalEulerAngles = new Vector3(4f, 0f, 0f);
        dynamic.SceneObject.AddComponent(
            new PositionComposer
            {
                CameraDistance = 7.6f,
                ScreenPosition = new Vector2(0f, -0.07f),
                Damping = new Vector3(0.35f, 0.25f, 0.16f),
            }
        );
        // With the default Widening of 16, the view grows from 54 to 70 degrees at full speed. At
        // half of that speed the share is 0.5, and 16 * 0.5 * 1.5 adds 12, which gives 66 degrees.
        dynamic.SceneObject.AddComponent<SpeedLens>();
        return ShowRacing(dynamic.Handheld(0f), RacingGameCameraStyleType.Dynamic);
    }

    private void AddRacingShots()
    {
        var follow = root.AddShot("Follow", 58f, FollowTarget)
            .Following(new Vector3(0f, 0.55f, -5.2f), new Vector3(0.15f, 0.15f, 0.1f))
            .Watching(new Vector3(0f, 0.35f, 9f));
        // This camera is 5.2 behind its target, so the default Closing of 4 would leave only 1.2
        // at full speed; 1.8 leaves 3.4.
        follow.SceneObject.AddComponent(
            new SpeedLens
            {
                Widening = 18f,
                Sinking = 0.2f,
                Closing = 1.8f,
            }
        );
        Shaking(follow, RacingGameCameraStyleType.Follow);

        Shaking(
            root.AddShot("Locked", 56f, FollowTarget).Following(new Vector3(0f, 1.3f, -6.6f)).Watching(new Vector3(0f, 0.4f, 8f)),
            RacingGameCameraStyleType.Locked
        );
        Shaking(
            root.AddShot("Back", 56f, LookBehindTarget).Following(new Vector3(0f, 0.5f, 5.4f)).Watching(new Vector3(0f, 0.2f, -4f)),
            RacingGameCameraStyleType.Behind
        );
        Shaking(
            Riding("Driver", static points => points.FirstPerson, new Vector3(0f, 0.06f, 0.16f)),
            RacingGameCameraStyleType.FirstPerson
        );
        Shaking(Riding("Bonnet", static points => points.Hood, new Vector3(0f, 0.05f, 0.95f)), RacingGameCameraStyleType.Hood);

        // Free gets neither Handheld nor SharedShake, so the shake of Dynamic doesn't reach it.
        var free = root.AddShot("Free", 50f, PlayerTarget);
        free.SceneObject.AddComponent(new OrbitalFollow { Radius = 7f });
        free.SceneObject.AddComponent<HardLookAt>();
        free.SceneObject.AddComponent<FreeLookPositionOffset>();
        free.SceneObject.AddComponent<PinchZoomManager>();
        free.SceneObject.AddComponent<OrbitByHand>();
        ShowRacing(free, RacingGameCameraStyleType.Free);

        VirtualCamera Riding(string name, Func<CommonVehicleComponents.ReplayCameraPoints, Transform?> point, Vector3 offset)
        {
            var riding = root.AddShot(name, 66f, PlayerTarget);
            // RideAlong looks for the car in the parents of the target whenever it is applied, so
            // the shot can be built before there is a car. Without a car or a point, it leaves the
            // camera state as it is.
            riding.SceneObject.AddComponent(new RideAlong { Point = point, Offset = offset });
            return riding;
        }

        void Shaking(VirtualCamera shot, RacingGameCameraStyleType style)
        {
            // Handheld has to come first, since the shot's CameraNoise is fetched right after it.
            // Its strength of 0 is only a start: SharedShake overwrites it with that of Dynamic in
            // each LateUpdate.
            shot.Handheld(0f)
                .SceneObject.AddComponent(
                    new SharedShake { Source = Dynamic.GetComponent<CameraNoise>()!, Own = shot.GetComponent<CameraNoise>()! }
                );
            ShowRacing(shot, style);
        }
    }

    private VirtualCamera ShowRacing(VirtualCamera shot, RacingGameCameraStyleType style) =>
        Show(shot, (phase, chosen) => phase == Racing && chosen == style);

    private VirtualCamera Show(VirtualCamera shot, Func<int, RacingGameCameraStyleType, bool> when)
    {
        shot.SceneObject.IsActive = false;
        // Phase and style are read anew whenever the selector tests the condition. Loading wins
        // over the race state: with LoadingValue set and a state of 3, the phase is 0, and the
        // condition of Waiting holds.
        Selector.Show(
            shot.SceneObject,
            values =>
                when(
                    values.GetBool(RacingGameCameraManager.LoadingValue)
                        ? BeforeStart
                        : values.GetInteger(RacingGameCameraManager.RaceStateValue),
                    (RacingGameCameraStyleType)values.GetInteger(RacingGameCameraManager.CameraStyleValue)
                )
        );
        return shot;
    }

    private Transform AddTarget(string name, Vector3 place)
    {
        var target = new SceneObject(name, root).Transform;
        target.LocalPosition = place;
        return target;
    }
}
