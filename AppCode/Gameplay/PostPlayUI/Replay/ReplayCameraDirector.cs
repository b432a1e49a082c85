/*
 * Decides in each frame which replay camera is live and switches to it. For a run, SelectCameras
 * picks the shots, ScheduleCameras sets the cut times and forgets the last shot, and
 * SetReplayCamera then runs once a frame. That call finds the current shot, looks ahead for the
 * next cut, moves the aim point and cuts when the index has changed. A shot is an index into
 * shots, or NoShot when none is due. Cuts replace the camera brain's blends, which come back when
 * a run reaches NoShot.
 */
using Engine.Rendering.Cameras;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Sounds;
using PDLX.Gameplay.Tuning;
using PDLX.Shared;
using static PDLX.Shared.CommonVehicleComponents;
using static PDLX.Shared.ReplayCameraComponents;

namespace PDLX.Gameplay.PostPlayUI.Replay;

/// <summary>Cuts between the replay cameras: by distance in the universal sequence, by a time schedule in a random one.</summary>
internal sealed class ReplayCameraDirector : IDisposable
{
    private const int NoShot = -1;
    private const int LivePriority = 100;

    /// <summary>How long before a scheduled cut the Doppler effect is suspended.</summary>
    private const float PredictionDelta = 0.5f;

    private readonly PostPlayConfig config;
    private readonly GameplayConfigurationConstants constants;
    private readonly ReplayCameraComponents cameras;
    private readonly CameraBrain brain;
    private readonly RacingAudioManager? audio;
    private readonly Transform playerPoint;
    private readonly Transform opponentPoint;
    private readonly LeaderAim aim;

    private (CameraBlend Default, IReadOnlyList<CustomCameraBlend>? Custom)? savedBlends;
    private UniversalReplaySequence? universal;
    private CameraSet[] shots = [];
    private float[] schedule = [];
    private int activeShot = NoShot;
    private int? foreseenShot;
    private float previousLeaderDistance;

    /// <exception cref="InvalidOperationException">The scene's replay cameras are incomplete.</exception>
    public ReplayCameraDirector(
        PostPlayConfig config,
        GameplayConfigurationConstants constants,
        RacingGameManager race,
        RacingGameComponents components,
        RacingAudioManager? audio
    )
    {
        this.config = config;
        this.constants = constants;
        this.audio = audio;
        brain = components.CinematicBrain;
        cameras =
            components.ReplayCameraComponents ?? throw new InvalidOperationException("PostPlayReplay: the scene has no replay cameras");
        cameras.Validate();

        var player = PointsOf(race.PlayerHumanCar) ?? new ReplayCameraPoints();
        var opponent = PointsOf(race.PlayerAICar);
        // Without a first-person point the player's car itself serves. Where the opponent has
        // none, the player's point stands in, so the aim also works in a solo race.
        playerPoint = player.FirstPerson ?? race.PlayerHumanCar!.Transform;
        opponentPoint = opponent?.FirstPerson ?? playerPoint;
        aim = new LeaderAim(
            new SceneObject("UniversalRaceAimProxy", cameras.SceneObject).Transform,
            config.UniversalRaceLeadSwapSmoothTime
        );
        cameras.AimAt(player, opponent, aim.Proxy);
        // With no opponent, whatever looks at its target is turned to the player's.
        if (!race.PlayerAICar.IsAlive())
            cameras.Retarget(components.AIPlayerCameraTarget, components.HumanPlayerCameraTarget);
        cameras.DeactivateAll();
    }

    public float PlaybackSpeed => cameras.PlaybackSpeed;

    /// <summary>Picks the shots of a run.</summary>
    /// <param name="universalSequence">Null for a random sequence.</param>
    public void SelectCameras(UniversalReplaySequence? universalSequence, bool isPhotoFinish, bool opponentAheadAtRaceShotStart)
    {
        cameras.DeactivateAll();
        aim.Reset();

        var universalShots = universalSequence is null ? null : cameras.PickUniversalShots(universalSequence);
        if (universalSequence is not null && universalShots is null)
            Log.W("Requested universal sequence but Universal cameras are not fully configured; falling back to random pool");
        // Must be null after a fallback, or the random shots would be cut by distance instead of
        // by schedule.
        universal = universalShots is null ? null : universalSequence;
        shots =
            universalShots
            ?? cameras.PickRandomShots(constants.ForcedPostPlayReplayCameraIndexes, isPhotoFinish, opponentAheadAtRaceShotStart);
        foreach (var shot in shots)
            shot.Camera!.Priority = LivePriority;
    }

    /// <param name="raceTime">Seconds from the launch to the later finish.</param>
    public void ScheduleCameras(float raceTime)
    {
        // The first four entries count from the launch, the last one back from the finish: 1.5 in
        // a race of 10 s cuts at 8.5. A missing entry counts as 0.
        schedule = [At(0), At(1), At(2), At(3), raceTime - At(4)];
        // SelectCameras has switched the cameras off, so the run's first shot must count as a
        // change even if its index is the last run's.
        activeShot = NoShot;
        foreseenShot = null;

        // The developer console and remote configuration can shorten the list.
        float At(int shot) => config.CameraScheduleTimes.ElementAtOrDefault(shot);
    }

    /// <summary>Call once in every frame of a run.</summary>
    /// <param name="time">Seconds relative to the launch.</param>
    public void SetReplayCamera(float time, float leaderDistanceFromStart, float trackLengthMeters, float playerZ, float opponentZ)
    {
        var shot = ComputeActiveIndex(time, leaderDistanceFromStart, trackLengthMeters);
        // No forecast before a shot is active: the stored distance may still be that of an earlier
        // run.
        if (shot != NoShot && activeShot != NoShot)
        {
            // Assumes the leader covers as much in the next frame as in this one: 98, then 100,
            // foresees 102.
            var nextDistance = (2f * leaderDistanceFromStart) - previousLeaderDistance;
            ForeseeCut(shot, ComputeActiveIndex(time + PredictionDelta, nextDistance, trackLengthMeters));
        }

        previousLeaderDistance = leaderDistanceFromStart;
        // Leaving the race shot resets the aim, so the next entry starts on the leader without a
        // glide. A tie goes to the player.
        if (universal is not null && shot == UniversalReplaySequence.RaceShot)
            aim.Follow(playerZ >= opponentZ ? playerPoint : opponentPoint, brain.Clock.DeltaTime);
        else
            aim.Reset();

        if (shot != activeShot)
            CutTo(shot);
    }

    /// <inheritdoc cref="UniversalReplaySequence.GetPlaybackSpeedMultiplier"/>
    public float GetPlaybackSpeedMultiplier(float leaderDistanceFromFinish) =>
        universal?.GetPlaybackSpeedMultiplier(leaderDistanceFromFinish) ?? 1f;

    public void Dispose() => aim.Proxy.OrNone()?.SceneObject.Destroy();

    private static ReplayCameraPoints? PointsOf(AbstractCarController? car) =>
        car.OrNone()?.AbstractVehicleComponents.CommonVehicleComponents?.ReplayPoints;

    private int ComputeActiveIndex(float time, float leaderDistance, float trackLength)
    {
        if (universal is not null)
            return universal.PickShot(leaderDistance, trackLength);

        // Counts entries up to the first that lies ahead, so the list must ascend. For 0, 2, 5 at
        // 2.5 s two are reached, which gives index 1; before the first entry the result is -1,
        // which is NoShot.
        var reached = 0;
        while (reached < schedule.Length && schedule[reached] <= time)
            reached++;
        return reached - 1;
    }

    /// <summary>The listener jumps at a cut, which would bend the pitch of the engines.</summary>
    private void ForeseeCut(int shot, int predicted)
    {
        // A cut foreseen in several frames in a row suspends the effect once; CutTo then asks for
        // the restore.
        if (predicted == shot || predicted == foreseenShot)
            return;

        audio?.SuspendDopplerForCut(scheduleRestore: false);
        foreseenShot = predicted;
    }

    private void CutTo(int shot)
    {
        audio?.SuspendDopplerForCut(scheduleRestore: true);
        foreseenShot = null;
        activeShot = shot;
        // NoShot matches no index, so it switches all the shots off.
        for (var i = 0; i < shots.Length; i++)
            shots[i].SceneObject!.IsActive = i == shot;

        if (shot == NoShot)
        {
            RestoreBlends();
            return;
        }

        shots[shot].Director!.Play();
        UseHardCuts();
    }

    private void UseHardCuts()
    {
        // Saves at the first cut only; a later one would read back the hard cut set below and lose
        // the brain's own blends.
        savedBlends ??= (brain.DefaultBlend, brain.CustomBlends);
        brain.DefaultBlend = CameraBlend.Cut;
        brain.CustomBlends = null;
    }

    private void RestoreBlends()
    {
        if (savedBlends is not { } saved)
            return;

        // The saved pair is kept, so later runs come back to the same blends.
        brain.DefaultBlend = saved.Default;
        brain.CustomBlends = saved.Custom;
    }
}
