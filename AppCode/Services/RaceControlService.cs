using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;

namespace PDLX.Services;

/// <summary>
/// Where the rest of the game hears of the race, whichever one it is, and tells it what to do. Without a race commands do
/// nothing and values are neutral.
/// </summary>
public sealed class RaceControlService
{
    public event Action? CountdownStarted;

    /// <summary>At green, and again when the lights go out.</summary>
    public event Action? CountdownComplete;

    public event Action<LaunchData>? PlayerLaunched;

    public event Action<float>? PlayerReactionTimeRecorded;

    public event Action<ShiftData>? PlayerShifted;

    /// <summary>With the greatest angle and the seconds to rise and to settle.</summary>
    public event Action<float, float, float>? WheelieTriggered;

    /// <summary>After each physics step of the player's car.</summary>
    public event Action? PlayerFixedUpdate;

    /// <summary>With the time of the crossing on the clock of the fixed steps.</summary>
    public event Action<AbstractCarController, double>? PlayerFinishedRace;

    public event RaceOverDelegate? RaceOver;

    public event Action? PlayerQuit;

    public event Action<float>? SecondPlaceFinished;

    public event Action<bool>? RacePauseChange;

    /// <summary>From the wish to quit until the next race.</summary>
    public bool IsQuitting { get; private set; }

    public bool IsIntroPlaying => throw new NotImplementedException();

    public bool IsRaceFinished => throw new NotImplementedException();

    public float PlayerHumanFinishTime => throw new NotImplementedException();

    public float PlayerAIFinishTime => throw new NotImplementedException();

    /// <summary>Game time of the green light.</summary>
    public double RaceStartTime => throw new NotImplementedException();

    public void SetManager(RacingGameManager raceManager) => throw new NotImplementedException();

    public void ClearManager() => throw new NotImplementedException();

    public void StartCountdown() => throw new NotImplementedException();

    public void SkipIntro() => throw new NotImplementedException();

    /// <returns>Whether the race stands still now because of this request.</returns>
    public bool RequestPause() => throw new NotImplementedException();

    public void SetPaused(bool paused) => throw new NotImplementedException();

    public void QuitRace() => throw new NotImplementedException();
}
