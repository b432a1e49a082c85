/*
 * Deals the seasonal missions in three phases, chosen by the licence and two save flags: none, the
 * beginner season, then calendar seasons. ProcessSeasonMissions is the central step and may be run
 * again at any time, since it only adds what is missing. It runs at Start, on licence events and
 * on a timer that it sets itself for the next week or season. Claimed missions stay in the saved
 * list until the season changes, which is why the list's length tells how many were dealt.
 */
using Lattix.Util.Time;
using PDLX.Ladder;

namespace PDLX.Missions.Dealing;

/// <summary>
/// Locked until the licence is complete. Then comes the beginner season, and once all of it is claimed the calendar seasons,
/// which unlock their missions week by week.
/// </summary>
internal sealed class SeasonalMissions(
    MissionsSaveData save,
    MissionDatabase rules,
    MissionDeck deck,
    MissionClock clock,
    LicenseManager license
) : MissionFamily
{
    private ScheduledAction? nextUnlock;

    public event Action? ProgressUpdated;

    public override IEnumerable<MissionInstance> InPlay => save.ActiveSeasonalMissions;

    public override string RewardSourcePrefix => "Seasonal Mission: ";

    /// <summary>
    /// Stays false when the catalogue has no beginner missions, as the first flag is then not set;
    /// the calendar seasons follow directly.
    /// </summary>
    public bool IsInBeginnerSeason => save.BeginnerSeasonMissionsAdded && !save.BeginnerSeasonComplete;

    public int Progress
    {
        get => save.SeasonProgress;
        set
        {
            save.SeasonProgress = value;
            ProgressUpdated?.Invoke();
        }
    }

    public SeasonWindow Window
    {
        get => new(save.SeasonStart.Date, save.SeasonEnd.Date);
        private set => (save.SeasonStart, save.SeasonEnd) = value;
    }

    public int CurrentWeek => Window.WeekOf(clock.Today);

    private SeasonWindow WindowOfToday => SeasonWindow.GetSeasonWindowForDate(clock.Today, rules.SeasonStartDayOfWeek);

    public void Start()
    {
        // Saved missions are announced before the handler runs, because missions that it adds are
        // announced by Add. The direct call catches up on a licence completed before the
        // subscription.
        Activate(InPlay);
        license.LicenseEventCompleted += OnLicenseEventCompleted;
        OnLicenseEventCompleted();
    }

    public void Stop()
    {
        license.LicenseEventCompleted -= OnLicenseEventCompleted;
        CancelNextUnlock();
    }

    public void Restart()
    {
        // An unset window differs from today's, which normally makes the pass below begin the
        // season afresh. Without the licence, or during the beginner season, the pass does not get
        // that far.
        Window = default;
        ProcessSeasonMissions();
    }

    /// <summary>Brings the missions up to date with the licence and the calendar.</summary>
    public void ProcessSeasonMissions()
    {
        if (!license.IsLicenseComplete)
        {
            // Clearing both flags lets the beginner season be dealt again once the licence is
            // complete.
            DropAll();
            save.BeginnerSeasonMissionsAdded = false;
            save.BeginnerSeasonComplete = false;
        }
        else if (IsInBeginnerSeason)
        {
            // The catalogue may have lost the missions that were still open.
            EndBeginnerSeasonIfAllClaimed();
        }
        else
        {
            InitializeSeasonIfNeeded();
            CheckAndUnlockSeasonalMissions();
            ScheduleNextWeekSeasonalMissionUnlock();
        }
    }

    public override void OnClaimed(MissionInstance instance)
    {
        if (IsInBeginnerSeason)
            EndBeginnerSeasonIfAllClaimed();
        RaiseUpdated();
    }

    /// <summary>
    /// The caller keeps the text and the time between calls. While the displayed units are
    /// unchanged, it gets its own text back and nothing is formatted.
    /// </summary>
    public string GetTimerText(string displayedString, ref TimeSpan displayedTime, int units)
    {
        if (!license.IsLicenseComplete)
            return "Complete license to unlock";
        if (IsInBeginnerSeason)
            return "Intro Season";

        // Null in the last week, when the countdown leads to the end of the season instead.
        var nextWeek = Window.NextWeekAfter(clock.Today);
        var remaining = clock.TimeUntil(nextWeek ?? Window.End);
        if (!TimeUtil.UpdateTimespanUnits(remaining, units, ref displayedTime))
            return displayedString;

        if (remaining <= TimeSpan.FromSeconds(1))
        {
            displayedTime = TimeSpan.Zero;
            return nextWeek is null ? "Starting next season..." : $"Adding {rules.SeasonalMissionsPerWeek} missions...";
        }

        var time = TimeUtil.StringFromTimespan(remaining, units, showSmallestEmptyUnits: true);
        return nextWeek is null ? $"Next season in <b>{time}</b>" : $"{rules.SeasonalMissionsPerWeek} missions added in <b>{time}</b>";
    }

    protected override void RemoveAll() => save.ActiveSeasonalMissions.Clear();

    private void OnLicenseEventCompleted()
    {
        // Must come first: with the beginner flag still unset, the next call would begin a
        // calendar season.
        AddBeginnerSeasonMissionsOnLicenseComplete();
        ProcessSeasonMissions();
    }

    private void AddBeginnerSeasonMissionsOnLicenseComplete()
    {
        // Licence events can arrive repeatedly; the flag keeps the missions from being dealt
        // twice.
        if (!license.IsLicenseComplete || save.BeginnerSeasonMissionsAdded)
            return;
        if (deck.OfType(MissionType.BeginnerSeasonal) is not { Count: > 0 } missions)
            return;

        Log.D($"Adding {missions.Count} beginner season missions");
        save.BeginnerSeasonMissionsAdded = true;
        Add(missions);
    }

    private void EndBeginnerSeasonIfAllClaimed()
    {
        // Also true for an empty list, so a season whose missions have all vanished ends too.
        if (InPlay.All(static instance => instance.RewardClaimed || instance.Mission.MissionType != MissionType.BeginnerSeasonal))
            TransitionFromBeginnerSeasonToActualSeason();
    }

    private void TransitionFromBeginnerSeasonToActualSeason()
    {
        // Set before ProcessSeasonMissions runs, which would otherwise take the beginner branch
        // and come back here without end.
        save.BeginnerSeasonComplete = true;
        BeginSeason();
        Log.D($"Transition to actual season: adding {DueCount()} normal seasonal missions for week {CurrentWeek}");
        ProcessSeasonMissions();
    }

    private void InitializeSeasonIfNeeded()
    {
        // A clock or a time zone that goes back over the turn of the season must not end the new one.
        var window = WindowOfToday;
        // The second test finds a saved season that directly follows today's, as after a small
        // step back over the turn.
        if (Window == window || Window.Start == window.End)
            return;

        // A clock that is set back further, and one that returns from there, begins no new season either.
        var setBackFrom = save.SeasonStartBeforeSetBack.Date;
        // Say the saved season starts in March and the clock goes back to January: the window
        // becomes January's, March is remembered, and missions and progress stay. Back in March,
        // the start matches the remembered one, so the window is restored without a reset.
        var (isSetBack, hasReturned) = (window.Start < Window.Start, window.Start == setBackFrom);
        // A second step back keeps the later start: from March to January and then to November,
        // March is still remembered.
        save.SeasonStartBeforeSetBack =
            !isSetBack ? default
            : setBackFrom > Window.Start ? setBackFrom
            : Window.Start;
        if (isSetBack || hasReturned)
        {
            Window = window;
            return;
        }

        Log.D($"Initializing new season: {window.Start} to {window.End}. Deactivating {InPlay.Count()} seasonal missions");
        BeginSeason();
    }

    private void BeginSeason()
    {
        // Emptying the list makes the next unlock count from zero. Window is set before any week
        // is computed from it.
        DropAll();
        Window = WindowOfToday;
        Progress = 0;
    }

    private void CheckAndUnlockSeasonalMissions()
    {
        // Catches up on several weeks at once. With 8 missions a week, 20 in the catalogue and 16
        // dealt, week 3 is due min(20, 24) = 20, so 4 are missing.
        var missing = DueCount() - save.ActiveSeasonalMissions.Count;
        if (missing < 1)
            return;

        Log.D($"Adding {missing} seasonal missions");
        Add(deck.Draw(MissionType.Seasonal, missing, InPlay));
    }

    private int DueCount() => Math.Min(deck.OfType(MissionType.Seasonal).Count, CurrentWeek * rules.SeasonalMissionsPerWeek);

    private void Add(List<Mission> missions)
    {
        var instances = missions.ConvertAll(static mission => new MissionInstance(mission));
        // Stored before they are announced, so that listeners find them in InPlay.
        save.ActiveSeasonalMissions.AddRange(instances);
        Activate(instances);
        RaiseUpdated();
    }

    private void ScheduleNextWeekSeasonalMissionUnlock()
    {
        // Replaces the pending timer, since licence events and claims can also lead here before it
        // fires.
        CancelNextUnlock();
        nextUnlock = clock.Schedule(ProcessSeasonMissions, Window.NextWeekAfter(clock.Today) ?? Window.End);
    }

    private void CancelNextUnlock()
    {
        nextUnlock?.Cancel();
        nextUnlock = null;
    }
}
