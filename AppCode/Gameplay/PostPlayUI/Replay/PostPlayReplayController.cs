using Lattix.GameData;
using PDLX.GameData;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Sounds;
using PDLX.Gameplay.Tuning;
using PDLX.Shared;

namespace PDLX.Gameplay.PostPlayUI.Replay;

/// <summary>
/// Shows the race again behind its results. A run begins three seconds before the launch and ends one second after the later finish.
/// This replay lives only as long as the race scene; it is not the one that other players race against.
/// </summary>
public sealed class PostPlayReplayController(AppConfiguration configuration, GameplayConfigurationConstantsManager constantsManager)
{
    private const float PreLaunchLeadInSeconds = 3f;
    private const float TailSeconds = 1f;

    private BoundRace? bound;
    private bool isFirstReplay = true;

    /// <summary>Seconds relative to the launch.</summary>
    private float replayTime;

    /// <summary>Raised at the end of a run. The next one must not be started from inside the event.</summary>
    public event Action? ReplayFinished;

    public enum ReplayState
    {
        None = 0,
        Recording = 1,
        Replaying = 2,
    }

    public ReplayState State { get; private set; }

    public GameplayConfigurationConstants Constants => (GameplayConfigurationConstants)constantsManager.Constants;

    private PostPlayConfig Config => configuration.PostPlayConfig;

    /// <summary>Binds to a race whose cars stand on the line.</summary>
    /// <exception cref="InvalidOperationException">The scene's replay cameras are incomplete.</exception>
    public void Initialize(RacingGameManager raceManager, RacingGameComponents components)
    {
        // A race that was quit has not been released.
        Clear();

        var cameras = new ReplayCameraDirector(Config, Constants, raceManager, components, World.Current.Scenes.Find<RacingAudioManager>());
        var hook = new SceneObject("PostPlayReplayUpdateHook", components.SceneObject).AddComponent(
            new UpdateHook { Step = Record, Frame = Play }
        );
        bound = new BoundRace(raceManager, components, new RaceReplay(raceManager), cameras, hook);
        isFirstReplay = true;
        raceManager.RaceStateChanged += OnRaceStateChanged;
    }

    /// <summary>Chooses the cameras and starts a run. Only a race's first run uses the universal sequence.</summary>
    public void StartReplaying()
    {
        if (bound is not { Replay: var replay, Cameras: var cameras })
            return;

        var sequence = BuildUniversalSequence(replay);
        cameras.SelectCameras(isFirstReplay ? sequence : null, sequence.IncludesPhotoFinish, IsOpponentAheadAtRaceShotStart(replay));
        cameras.ScheduleCameras(replay.RaceTime);
        replay.ReplayStarted();
        replayTime = -PreLaunchLeadInSeconds;
        State = ReplayState.Replaying;
    }

    public void RestartReplaying() => StartReplaying();

    /// <summary>Releases the race.</summary>
    public void Clear()
    {
        State = ReplayState.None;
        if (bound is null)
            return;

        bound.Race.RaceStateChanged -= OnRaceStateChanged;
        bound.Replay.Dispose();
        bound.Cameras.Dispose();
        bound.Hook.OrNone()?.SceneObject.Destroy();
        bound = null;
    }

    private UniversalReplaySequence BuildUniversalSequence(RaceReplay replay) =>
        new(
            new UniversalReplaySequence.Inputs(
                replay.HasOpponent,
                replay.PlayerFinishTimeRelative,
                replay.OpponentFinishTimeRelative,
                replay.LocalPlayerWon,
                Config.UniversalLaunchToRaceDistanceMeters,
                Config.UniversalRaceToFinishDistanceMeters,
                Config.PhotoFinishMaxGapSeconds,
                Config.PhotoFinishSlowMoStartDistanceMeters,
                Config.PhotoFinishSlowMoEndDistanceMeters,
                Config.PhotoFinishSlowMoSpeed
            )
        );

    private bool IsOpponentAheadAtRaceShotStart(RaceReplay replay) =>
        replay.HasOpponent
        && Config.CameraScheduleTimes is [_, _, _, var raceShotStart, _, ..]
        && replay.GetOpponentLead(raceShotStart) >= Config.RaceOpponentAheadOnlyMinLeadMeters;

    private void OnRaceStateChanged(RacingGameManager.RaceState state)
    {
        if (state == RacingGameManager.RaceState.LaunchStaging)
            State = ReplayState.Recording;
    }

    private void Record()
    {
        if (State == ReplayState.Recording)
            bound?.Replay.RecordFrame();
    }

    private void Play()
    {
        if (State != ReplayState.Replaying || bound is not { Replay: var replay, Cameras: var cameras })
            return;

        replay.ReconstructFrame(replayTime);
        var leaderDistance = Math.Max(replay.PlayerZ, replay.OpponentZ) - replay.StartZ;
        var trackLength = bound.Components.FinishLine.OrNone()?.Position.Z - replay.StartZ ?? 0f;
        cameras.SetReplayCamera(replayTime, leaderDistance, trackLength, replay.PlayerZ, replay.OpponentZ);

        if (replayTime <= replay.RaceTime + TailSeconds)
        {
            replayTime +=
                cameras.GetPlaybackSpeedMultiplier(trackLength - leaderDistance) * cameras.PlaybackSpeed * bound.Hook.Clock.DeltaTime;
            return;
        }

        replay.Stop();
        isFirstReplay = false;
        ReplayFinished?.Invoke();
        State = ReplayState.None;
    }

    private sealed record BoundRace(
        RacingGameManager Race,
        RacingGameComponents Components,
        RaceReplay Replay,
        ReplayCameraDirector Cameras,
        UpdateHook Hook
    );

    /// <summary>Lends the controller the callbacks of a scene component.</summary>
    private sealed class UpdateHook : Component
    {
        public required Action Step { get; init; }

        public required Action Frame { get; init; }

        protected override void FixedUpdate() => Step();

        protected override void Update() => Frame();
    }
}
