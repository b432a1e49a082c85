using Lattix.DependencyInjection;
using PDLX.Gameplay.Cameras;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Effects;
using PDLX.Gameplay.Timing;
using PDLX.RaceEvents;
using PDLX.Shared;
using PDLX.Shared.TrackConditions;

namespace PDLX.Gameplay.Race;

/// <summary>The referee of one race: it leads through its phases and decides who has won.</summary>
public sealed class RacingGameManager : Component, IInjectOnLoad
{
    private RaceState _currentRaceState;

    public event Action? Initialized;

    /// <summary>With every assignment, also of the present state.</summary>
    public event Action<RaceState>? RaceStateChanged;

    public event Action<AbstractCarController>? PlayerHumanCarReady;

    /// <summary>With null when the player races alone.</summary>
    public event Action<AbstractCarController?>? PlayerAICarReady;

    public event Action? CountdownStarted;

    /// <summary>3, 2, 1 for the amber lights, 0 for green, -1 when the lights go out.</summary>
    public event Action<int>? CountdownTick;

    public event Action<LaunchData>? PlayerStartedRace;

    public event Action? PlayerFalseStart;

    public event Action? PlayerDisqualified;

    public event Action? PlayerQuit;

    public event RaceOverDelegate? RaceOver;

    /// <summary>With the seconds from green; 0 when no second car finishes.</summary>
    public event Action<float>? SecondPlaceFinished;

    public enum RaceState
    {
        /// <summary>The intro.</summary>
        BeforeStart = 0,

        /// <summary>The player may pull back.</summary>
        PreLaunchPullback = 1,

        LaunchStaging = 2,

        /// <summary>The lights count down.</summary>
        LaunchReady = 3,

        Racing = 4,

        /// <summary>The first car has finished.</summary>
        RaceOver = 5,
    }

    public enum OpponentSource
    {
        None = 0,
        AsyncReplay = 1,
        Bot = 2,
    }

    /// <summary>A developer's wish: by how many seconds the player wins, whoever crosses first.</summary>
    public static float? CheatOverrideRaceSecondsDifference { get; set; }

    public PlayerCarController? PlayerHumanCar { get; set; }

    public HumanInputController? HumanInputController { get; set; }

    /// <summary>The opponent, whoever drives it; null when the player races alone.</summary>
    public AbstractCarController? PlayerAICar { get; set; }

    public RacingGameCameraManager? CameraManager { get; private set; }

    public RacingLightsManager? LightsManager { get; private set; }

    public RacingLoadingEffectsManager? LoadingEffectsManager { get; private set; }

    public RacingGameComponents RacingComponents { get; private set; } = null!;

    public AbstractRaceEvent? RaceEvent { get; private set; }

    /// <summary>The present race of the event.</summary>
    public RaceSetupData? RaceSetup => RaceEvent?.GetCurrentRaceSetup(null);

    public RaceState CurrentRaceState
    {
        get => _currentRaceState;
        set
        {
            _currentRaceState = value;
            RaceStateChanged?.Invoke(value);
        }
    }

    public bool PlayerRedLighted { get; private set; }

    /// <summary>Game time of the green light; 0 before it.</summary>
    public double RaceStartTime { get; private set; }

    /// <summary>Game time at which green is planned.</summary>
    public double ScheduledGreenTime { get; private set; }

    // Finish times are seconds from green.

    public AbstractCarController? FirstPlaceCar { get; private set; }

    public AbstractCarController? SecondPlaceCar { get; private set; }

    public float FirstCarFinishTime { get; private set; }

    public float SecondCarFinishTime { get; private set; }

    public float PlayerHumanFinishTime => FirstPlaceCar == PlayerHumanCar ? FirstCarFinishTime : SecondCarFinishTime;

    public float PlayerAIFinishTime => FirstPlaceCar == PlayerAICar ? FirstCarFinishTime : SecondCarFinishTime;

    /// <summary>-1 without an opponent.</summary>
    public float PlayerAITotalTime => PlayerAICar.IsAlive() ? PlayerAIFinishTime : -1f;

    public OpponentSource CurrentOpponentSource => throw new NotImplementedException();

    public string? OpponentVehicleBodyId => PlayerAICar.OrNone()?.VehicleSelection.VehicleBody?.ID;

    /// <summary>The player may let go before green.</summary>
    public bool AllowEarlyLaunch => PlayerHumanCar!.VehicleConfig.AllowRedLighting;

    public void Initialize(RacingGameComponents components, VehicleSelectionData humanVehicleSelection, AbstractRaceEvent raceEvent) =>
        throw new NotImplementedException();

    /// <param name="onReplayFetched">Called when it is known who the opponent is.</param>
    public Task<RaceSetupOpponentService.Result> InitializeVehiclesAsync(Action? onReplayFetched, CancellationToken cancellation) =>
        throw new NotImplementedException();

    public void SetTrackConditions(TrackConditionContainer container) => throw new NotImplementedException();

    /// <summary>Degrees.</summary>
    public void SetSunPosition(float altitude, float azimuth) => throw new NotImplementedException();

    /// <summary>Waits for the end of the intro.</summary>
    public void StartRace() => throw new NotImplementedException();

    public void SkipIntro() => throw new NotImplementedException();

    public void QuitRace() => throw new NotImplementedException();

    /// <summary>Seconds from a light of the countdown to green.</summary>
    public float SecondsFromCountdownTickToGreen(int tick) => throw new NotImplementedException();
}
