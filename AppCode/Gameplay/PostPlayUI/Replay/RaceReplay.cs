/*
 * Keeps the poses of a race while it is driven, then feeds them back to the same cars. During the
 * race RecordFrame stores a frame per physics step, and race events set the launch, the shifts and
 * the finish times. For a run, ReplayStarted must come first, then ReconstructFrame once a frame,
 * then Stop; this can be repeated. Frames carry game time, and launchTime turns it into the
 * relative seconds seen from outside.
 */
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Gameplay.PostPlayUI.Replay;

/// <summary>Records one race in memory and poses its cars again. Times in its interface are seconds relative to the launch.</summary>
internal sealed class RaceReplay : IDisposable
{
    private readonly RacingGameManager race;
    private readonly PoseRecording recording = new();
    private readonly ReplayCar player;
    private readonly ReplayCar? opponent;

    /// <summary>Game time; null until the player has launched or the race has ended.</summary>
    private double? launchTime;

    /// <summary>
    /// Game time up to which the cars have been played, where the next stretch begins.
    /// </summary>
    private double playedUntil;
    private bool hasLaunched;

    public RaceReplay(RacingGameManager race)
    {
        this.race = race;
        // Throws before a handler is attached, so a failed construction leaves no subscription
        // behind.
        player = ReplayCar.Of(race.PlayerHumanCar) ?? throw new InvalidOperationException("PostPlayReplay: the race has no player car");
        opponent = ReplayCar.Of(race.PlayerAICar);

        race.RaceStateChanged += OnRaceStateChanged;
        race.RaceOver += OnRaceOver;
        race.SecondPlaceFinished += OnSecondPlaceFinished;
        race.PlayerHumanCar!.Shifted += OnPlayerShifted;
        (race.PlayerAICar as ReplayCarController)?.ShiftFlameTriggered += OnOpponentShifted;
    }

    public bool HasOpponent => opponent is not null;

    public bool LocalPlayerWon { get; private set; }

    /// <summary>Where the player's car stood at the launch.</summary>
    public float StartZ { get; private set; }

    public float PlayerZ => player.Pose.Position.Z;

    /// <summary>The player's in a solo race, as is <see cref="OpponentFinishTimeRelative"/>.</summary>
    public float OpponentZ => (opponent ?? player).Pose.Position.Z;

    public float PlayerFinishTimeRelative => SinceLaunch(player.FinishTime);

    public float OpponentFinishTimeRelative => SinceLaunch((opponent ?? player).FinishTime);

    /// <summary>When the later car finished.</summary>
    public float RaceTime => Math.Max(PlayerFinishTimeRelative, OpponentFinishTimeRelative);

    private double LaunchTime => launchTime ?? 0.0;

    /// <summary>Call in every physics step.</summary>
    public void RecordFrame() => recording.Add(new PoseRecording.Frame(race.Clock.Time, player.Pose, (opponent ?? player).Pose));

    /// <returns>Metres; null after the end of the recording.</returns>
    public float? GetOpponentLead(float time) =>
        recording.FindAtOrAfter(LaunchTime + time) is { } frame ? frame.Opponent.Position.Z - frame.Player.Position.Z : null;

    public void ReplayStarted()
    {
        hasLaunched = false;
        playedUntil = LaunchTime;
        player.Rewind();
        opponent?.Rewind();
    }

    public void ReconstructFrame(float time)
    {
        var now = LaunchTime + time;
        if (recording.Sample(now) is not { } frame)
            return;

        // A run starts at negative times, so the launch falls in the first frame at or past zero,
        // once per run.
        if (time >= 0f && !hasLaunched)
        {
            hasLaunched = true;
            player.Launch();
            opponent?.Launch();
        }

        // Each frame plays the stretch since the last one. With a launch at 100 and a run from -3,
        // the first call gets 100 and 97, the next perhaps 97 and 97.02.
        player.Play(playedUntil, now, frame.Player);
        opponent?.Play(playedUntil, now, frame.Opponent);
        playedUntil = now;
    }

    public void Stop()
    {
        player.Stop();
        opponent?.Stop();
    }

    public void Dispose()
    {
        Stop();
        race.RaceStateChanged -= OnRaceStateChanged;
        race.RaceOver -= OnRaceOver;
        race.SecondPlaceFinished -= OnSecondPlaceFinished;
        race.PlayerHumanCar?.Shifted -= OnPlayerShifted;
        (race.PlayerAICar as ReplayCarController)?.ShiftFlameTriggered -= OnOpponentShifted;
    }

    /// <summary>
    /// Subtraction binds tighter than ??, so a missing launch or finish gives 0. A finish at 104.25
    /// after a launch at 100 gives 4.25.
    /// </summary>
    private float SinceLaunch(double? gameTime) => (float)(gameTime - launchTime ?? 0.0);

    private void OnPlayerShifted(ShiftData shift) => player.RecordShift();

    private void OnOpponentShifted() => opponent?.RecordShift();

    private void OnRaceStateChanged(RacingGameManager.RaceState state)
    {
        if (state == RacingGameManager.RaceState.Racing)
        {
            SetLaunch(race.Clock.Time);
        }
        else if (state == RacingGameManager.RaceState.PreLaunchPullback)
        {
            // A forgiven false start repeats the launch.
            launchTime = null;
            // Shifts of the abandoned attempt would otherwise mix with those of the next.
            player.ClearShifts();
            opponent?.ClearShifts();
        }
    }

    private void OnRaceOver(RaceResult result, bool localPlayerFinishedFirst, float duration)
    {
        // A player who never lets go is disqualified without a launch.
        if (launchTime is null)
            SetLaunch(race.RaceStartTime > 0.0 ? race.RaceStartTime : race.Clock.Time);

        // Whoever finished first gets a time here; the other one's stays open until
        // OnSecondPlaceFinished.
        LocalPlayerWon = result == RaceResult.PlayerWon;
        (localPlayerFinishedFirst ? player : opponent)?.FinishTime = race.Clock.Time;
    }

    private void OnSecondPlaceFinished(float time)
    {
        // Keeps a time that is already set: after 104.2 for the player, a call at 104.6 fills in
        // only the opponent's.
        player.FinishTime ??= race.Clock.Time;
        opponent?.FinishTime ??= race.Clock.Time;
    }

    private void SetLaunch(double gameTime)
    {
        launchTime = gameTime;
        // Distances are measured from here, so it must change together with the launch time.
        StartZ = PlayerZ;
    }
}
