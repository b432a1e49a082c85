using Engine.Rendering.Cameras;
using Engine.Rendering.PostProcessing;
using PDLX.Gameplay.Cameras;
using PDLX.Shared;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>The cameras of a race: one shot for each phase, and several for the race itself, from which the player chooses.</summary>
internal sealed class RaceRig
{
    private const int WaitingShot = 0;
    private const int RaceShot = 3;
    private const int FinishShot = 4;

    private readonly SceneObject root;
    private readonly CameraSelector selector;

    public RaceRig(SceneObject race)
    {
        root = new SceneObject("Cameras", race);
        selector = root.AddComponent<CameraSelector>();
        (PlayerTarget, OpponentTarget) = (Target("Player's car"), Target("Opponent's car"));
        (FollowTarget, LookBehindTarget) = (Target("Player's car from behind"), Target("Player's car from ahead"));

        AddWaiting();
        Finish = AddFinish();
        Start = AddStart();
        Dynamic = AddDynamic();
        AddFollow();
        selector.Show(Dynamic.SceneObject, static _ => true);
    }

    public CameraSelector Selector => selector;

    public Transform PlayerTarget { get; }

    public Transform OpponentTarget { get; }

    public Transform FollowTarget { get; }

    public Transform LookBehindTarget { get; }

    public VirtualCamera Start { get; }

    public VirtualCamera Dynamic { get; }

    public VirtualCamera Finish { get; }

    private static int Phase(CameraSelector values) => values.GetInteger(RacingGameCameraManager.RaceStateValue);

    private static RacingGameCameraStyleType Style(CameraSelector values) =>
        (RacingGameCameraStyleType)values.GetInteger(RacingGameCameraManager.CameraStyleValue);

    /// <summary>Over the strip, until the intro takes over.</summary>
    private void AddWaiting()
    {
        var waiting = Add("Waiting", 50f, values => values.GetBool(RacingGameCameraManager.LoadingValue) || Phase(values) == WaitingShot);
        waiting.Transform.Position = new Vector3(-4f, 6f, -26f);
        waiting.Transform.LookAt(new Vector3(0f, 3f, 40f));
    }

    /// <summary>Close behind the car, while the player aims the launch.</summary>
    private VirtualCamera AddStart()
    {
        var start = Add("Start", 48f, values => Phase(values) < RaceShot);
        start.TrackingTarget = FollowTarget;
        start.SceneObject.AddComponent(new CameraFollow { FollowOffset = new Vector3(0f, 1.6f, -5.6f) });
        start.SceneObject.AddComponent(new RotationComposer { TargetOffset = new Vector3(0f, 0.5f, 6f) });
        start.SceneObject.AddComponent(new CameraNoise { AmplitudeGain = 0f });
        return start;
    }

    private VirtualCamera AddDynamic()
    {
        var dynamic = Add("Dynamic", 58f, values => Phase(values) == RaceShot && Style(values) == RacingGameCameraStyleType.Dynamic);
        dynamic.TrackingTarget = PlayerTarget;
        dynamic.Transform.EulerAngles = new Vector3(7f, 0f, 0f);
        dynamic.SceneObject.AddComponent(new PositionComposer { CameraDistance = 7f, ScreenPosition = new Vector2(0f, -0.12f), Damping = new Vector3(0.4f, 0.2f, 0.35f) });
        dynamic.SceneObject.AddComponent(new CameraNoise { AmplitudeGain = 0f });
        return dynamic;
    }

    private void AddFollow()
    {
        var follow = Add("Follow", 62f, values => Phase(values) == RaceShot && Style(values) == RacingGameCameraStyleType.Follow);
        follow.TrackingTarget = FollowTarget;
        follow.SceneObject.AddComponent(new CameraFollow { FollowOffset = new Vector3(0f, 0.9f, -4.6f), PositionDamping = new Vector3(0.2f, 0.2f, 0.1f) });
        follow.SceneObject.AddComponent(new RotationComposer { TargetOffset = new Vector3(0f, 0.4f, 8f) });
    }

    private VirtualCamera AddFinish()
    {
        var finish = Add("Finish", 44f, values => Phase(values) == FinishShot);
        finish.TrackingTarget = PlayerTarget;
        finish.SceneObject.AddComponent(new CameraFollow { FollowOffset = new Vector3(-3.6f, 0.4f, 8f), PositionDamping = new Vector3(0.5f) });
        finish.SceneObject.AddComponent(new RotationComposer());
        return finish;
    }

    private VirtualCamera Add(string name, float fieldOfView, Func<CameraSelector, bool> when)
    {
        var shot = new SceneObject(name, root) { IsActive = false };
        selector.Show(shot, when);
        return shot.AddComponent(new VirtualCamera { FieldOfView = fieldOfView });
    }

    private Transform Target(string name) => new SceneObject(name, root).Transform;
}
