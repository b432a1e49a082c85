using Lattix.Saving;
using PDLX.Gameplay.PostPlayUI.Replay;
using PDLX.Gameplay.Race;
using PDLX.RaceEvents;
using PDLX.SaveData;
using PDLX.Shared;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>The results of a race: first a headline, then the figures and rewards over a looping replay.</summary>
public sealed partial class PostPlayUIModel(
    PlayerManager player,
    RaceResultsManager results,
    IThreadingUtil threading,
    RaceSetupOpponentService opponents,
    PostPlayReplayController replay,
    Lazy<RaceSetupService> raceSetup
)
{
    private const float WinLossStepDuration = 1.5f;

    private RacingGameManager? race;
    private object? pendingStepChange;
    private TaskCompletionSource? dismissal;
    private int currentRaceNumber = 1;
    private int totalRaces = 1;

    /// <summary>Raised after every assignment of <see cref="CurrentStep"/>, also of the same value.</summary>
    public event Action? StepChanged;

    /// <summary>Asks the view for a screen wipe. The argument must be called while the wipe covers the screen.</summary>
    public event Action<Action>? WipeRequested;

    public enum Step
    {
        None = 0,
        WinLoss = 1,
        StatsReplay = 2,
    }

    public Step CurrentStep
    {
        get;
        private set
        {
            field = value;
            threading.CancelRunLater(pendingStepChange);
            StepChanged?.Invoke();
        }
    }

    public WinLossInfo WinLoss { get; private set; } = new();

    public ReplayInfo Replay { get; private set; } = new();

    public StatsInfo Stats { get; private set; } = new(new StatsPlayerInfo(), new StatsPlayerInfo());

    /// <summary>Null unless the race has paid something.</summary>
    public RewardData? Rewards { get; private set; } = [];

    public string? RaceEventId { get; private set; }

    public bool PlayerWon => results.LastRaceResult == RaceResult.PlayerWon;

    /// <summary>Binds to a race before it starts, so that it can be recorded.</summary>
    public void Initialize(RacingGameManager raceManager, RacingGameComponents components)
    {
        race = raceManager;
        CurrentStep = Step.None;
        replay.Initialize(raceManager, components);
        replay.ReplayFinished -= LoopReplay;
        replay.ReplayFinished += LoopReplay;

        var raceEvent = raceSetup.Value.RaceEvent;
        RaceEventId = raceEvent?.ID;
        totalRaces = raceEvent?.RaceSetup.Count ?? 1;
        currentRaceNumber = (results.CurrentMultiRaceProgress?.CurrentRaceIndex ?? 0) + 1;
    }

    /// <summary>Shows the results of the bound race. The task ends when the player goes on.</summary>
    public Task DisplayResults()
    {
        var finished = race ?? throw new InvalidOperationException("There is no race to show the results of.");
        WinLoss = new WinLossInfo
        {
            LocalPlayerWon = PlayerWon,
            RedLight = finished.PlayerRedLighted,
            LocalPlayerTime = finished.PlayerHumanFinishTime,
            CurrentRaceNumber = currentRaceNumber,
            TotalRaces = totalRaces,
        };
        Replay = new ReplayInfo();
        Stats = new StatsInfo(DescribePlayer(finished), finished.SecondPlaceCar is null ? null : DescribeOpponent(finished));
        Rewards = results.GetLastRaceResultRewards();

        dismissal ??= new TaskCompletionSource();
        CurrentStep = Step.WinLoss;
        pendingStepChange = threading.RunLater(() => WipeRequested?.Invoke(BeginReplayStep), WinLossStepDuration);
        return dismissal.Task;
    }

    /// <summary>The player goes on. Does nothing while the headline shows.</summary>
    public void ReplayNext()
    {
        if (CurrentStep != Step.StatsReplay)
            return;

        // A listener that fails must not hold the player on this screen.
        try
        {
            if (raceSetup.Value.IsRaceEventComplete)
                results.ApplyLastRaceResult();
            CurrentStep = Step.None;
        }
        finally
        {
            Release();
        }
    }

    private void BeginReplayStep()
    {
        CurrentStep = Step.StatsReplay;
        replay.StartReplaying();
    }

    private void LoopReplay()
    {
        if (CurrentStep == Step.StatsReplay)
            WipeRequested?.Invoke(RestartReplay);
    }

    private void RestartReplay()
    {
        if (CurrentStep != Step.StatsReplay)
            return;

        CurrentStep = Step.StatsReplay;
        replay.RestartReplaying();
    }

    private void Release()
    {
        race = null;
        replay.Clear();
        var waiting = dismissal;
        dismissal = null;
        waiting?.SetResult();
    }
}
