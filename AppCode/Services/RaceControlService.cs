using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;
using PDLX.Gameplay.Tuning;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Services;

/// <summary>
/// Relays the events of the current race to services that outlive its scene, and their commands to the race. Without a race commands do
/// nothing and values are neutral.
/// </summary>
public sealed class RaceControlService
{
    private const string PausedMultiplier = "paused";

    private RacingGameManager? raceManager;
    private bool isPaused;

    public event Action? CountdownStarted;

    /// <summary>At green, and again when the lights go out.</summary>
    public event Action? CountdownComplete;

    public event Action<LaunchData>? PlayerLaunched;

    public event Action<float>? PlayerReactionTimeRecorded;

    public event Action<ShiftData>? PlayerShifted;

    /// <summary>Raised with the maximum angle and the seconds to rise and to settle.</summary>
    public event Action<float, float, float>? WheelieTriggered;

    /// <summary>After each physics step of the player's car.</summary>
    public event Action? PlayerFixedUpdate;

    /// <summary>Raised with the crossing time on the fixed-step clock.</summary>
    public event Action<AbstractCarController, double>? PlayerFinishedRace;

    public event RaceOverDelegate? RaceOver;

    public event Action? PlayerQuit;

    public event Action<float>? SecondPlaceFinished;

    public event Action<bool>? RacePauseChange;

    /// <summary>True from a call of <see cref="QuitRace"/> until the next race.</summary>
    public bool IsQuitting { get; private set; }

    public bool IsIntroPlaying => Manager is { CurrentRaceState: RacingGameManager.RaceState.BeforeStart };

    /// <summary>The first car has finished. Until the other one has, the player can still quit.</summary>
    public bool IsRaceOver => Manager is { CurrentRaceState: RacingGameManager.RaceState.RaceOver };

    public bool IsRaceFinished =>
        Manager is { PlayerHumanCar.HasFinishedRace: true } race && (race.PlayerAICar.OrNone()?.HasFinishedRace ?? true);

    public float PlayerHumanFinishTime => Manager?.PlayerHumanFinishTime ?? 0f;

    public float PlayerAIFinishTime => Manager?.PlayerAIFinishTime ?? 0f;

    /// <summary>Game time of the green light.</summary>
    public double RaceStartTime => Manager?.RaceStartTime ?? 0.0;

    private RacingGameManager? Manager => raceManager.OrNone();

    public void SetManager(RacingGameManager raceManager)
    {
        ClearManager();
        IsQuitting = false;
        this.raceManager = raceManager;
        raceManager.CountdownStarted += OnCountdownStarted;
        raceManager.CountdownTick += OnCountdownTick;
        raceManager.PlayerStartedRace += OnPlayerStartedRace;
        raceManager.RaceOver += OnRaceOver;
        raceManager.PlayerQuit += OnPlayerQuit;
        raceManager.SecondPlaceFinished += OnSecondPlaceFinished;
    }

    public void ClearManager()
    {
        // The time scale outlives the scene, so a pause would freeze the next race.
        SetPaused(false);
        if (Manager is { } race)
        {
            race.CountdownStarted -= OnCountdownStarted;
            race.CountdownTick -= OnCountdownTick;
            race.PlayerStartedRace -= OnPlayerStartedRace;
            race.RaceOver -= OnRaceOver;
            race.PlayerQuit -= OnPlayerQuit;
            race.SecondPlaceFinished -= OnSecondPlaceFinished;
            Forget(race.PlayerHumanCar);
        }

        raceManager = null;
    }

    public void StartCountdown()
    {
        if (Manager is not { } race)
            return;

        Forget(race.PlayerHumanCar);
        if (race.PlayerHumanCar is { } car)
        {
            car.TriggeredWheelie += OnTriggeredWheelie;
            car.Shifted += OnShifted;
            car.DidFixedUpdate += OnFixedUpdate;
            car.FinishedRace += OnFinishedRace;
            car.ReactionTimeRecorded += OnReactionTimeRecorded;
        }

        race.StartRace();
    }

    public void SkipIntro() => Manager?.SkipIntro();

    /// <returns>Whether this call has paused the race.</returns>
    public bool RequestPause()
    {
        if (isPaused || Manager is null || IsIntroPlaying || IsRaceFinished)
            return false;

        SetPaused(true);
        return true;
    }

    public void SetPaused(bool paused)
    {
        if (isPaused == paused)
            return;

        isPaused = paused;
        if (paused)
            RacingTimeScaleMultipliers.Set(PausedMultiplier, 0f);
        else
            RacingTimeScaleMultipliers.Remove(PausedMultiplier);
        RacePauseChange?.Invoke(paused);
    }

    public void QuitRace()
    {
        IsQuitting = true;
        SetPaused(false);
        Manager?.QuitRace();
    }

    private void Forget(PlayerCarController? car)
    {
        if (car is null)
            return;

        car.TriggeredWheelie -= OnTriggeredWheelie;
        car.Shifted -= OnShifted;
        car.DidFixedUpdate -= OnFixedUpdate;
        car.FinishedRace -= OnFinishedRace;
        car.ReactionTimeRecorded -= OnReactionTimeRecorded;
    }

    private void OnCountdownStarted() => CountdownStarted?.Invoke();

    private void OnCountdownTick(int tick)
    {
        if (tick <= 0)
            CountdownComplete?.Invoke();
    }

    private void OnPlayerStartedRace(LaunchData launchData) => PlayerLaunched?.Invoke(launchData);

    private void OnRaceOver(RaceResult result, bool localPlayerFinishedFirst, float duration) =>
        RaceOver?.Invoke(result, localPlayerFinishedFirst, duration);

    private void OnPlayerQuit() => PlayerQuit?.Invoke();

    private void OnSecondPlaceFinished(float time) => SecondPlaceFinished?.Invoke(time);

    private void OnTriggeredWheelie(float maxAngle, float riseDuration, float settleDuration) =>
        WheelieTriggered?.Invoke(maxAngle, riseDuration, settleDuration);

    private void OnShifted(ShiftData shiftData) => PlayerShifted?.Invoke(shiftData);

    private void OnFixedUpdate() => PlayerFixedUpdate?.Invoke();

    private void OnFinishedRace(AbstractCarController car, double crossingTime) => PlayerFinishedRace?.Invoke(car, crossingTime);

    private void OnReactionTimeRecorded(float seconds) => PlayerReactionTimeRecorded?.Invoke(seconds);
}
