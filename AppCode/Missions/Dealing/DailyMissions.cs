/*
 * Keeps the daily missions in a fixed array of save slots, where null marks an empty one. Start
 * fits the array to the catalogue, announces the saved missions, makes up for missed refills and
 * schedules the next; each scheduled refill then schedules its successor until Stop cancels it. A
 * refill consists of passes, and a pass places either one beginner mission or up to one mission of
 * each refill type. Claiming empties a slot but does not refill it.
 */
using Lattix.Util.Time;

namespace PDLX.Missions.Dealing;

/// <summary>Fills the daily slots: with the beginner sequence first, then with a hard and an easy mission at each refill hour.</summary>
internal sealed class DailyMissions(MissionsSaveData save, MissionDatabase rules, MissionDeck deck, MissionClock clock) : MissionFamily
{
    /// <summary>
    /// The most missions that a pass places, so it has to match the length of RefillTypes. It turns
    /// a number of slots into a number of passes.
    /// </summary>
    public const int RefillCount = 2;

    private static readonly MissionType[] RefillTypes = [MissionType.Hard, MissionType.Easy];

    private ScheduledAction? nextRefill;

    public override IEnumerable<MissionInstance> InPlay => save.ActiveDailyMissions.OfType<MissionInstance>();

    public override string RewardSourcePrefix => "Daily Mission: ";

    public bool HasEmptySlot => FirstEmptySlot >= 0;

    /// <summary>
    /// Only looks, without drawing a mission or moving the beginner index.
    /// </summary>
    public bool HasMissionsToDeal => NextBeginnerIndex() >= 0 || RefillTypes.Any(type => deck.Candidates(type, InPlay).Count > 0);

    public DateTime NextRefillTime => Schedule.GetNextDailyMissionRefillTime(clock.Now);

    private int FirstEmptySlot => Array.IndexOf(save.ActiveDailyMissions, null);

    private RefillSchedule Schedule => new(rules.RefillHours);

    public void Start()
    {
        // A larger size adds empty slots at the end; a smaller one cuts off the last slots with
        // their missions before anything is activated.
        var slots = save.ActiveDailyMissions;
        Array.Resize(ref slots, rules.MaxDailyMissionSlots);
        save.ActiveDailyMissions = slots;
        Log.D($"Activating {InPlay.Count()} of {slots.Length} daily missions and {save.ActiveSeasonalMissions.Count} seasonal missions");
        Activate(InPlay);
        CheckAndRefillDailyMissions();
        ScheduleNextDailyMissionRefill();
    }

    public void Stop()
    {
        nextRefill?.Cancel();
        nextRefill = null;
    }

    /// <summary>One refill pass.</summary>
    /// <returns>Whether a mission was placed.</returns>
    public bool RefillDailyMissions()
    {
        // A pass neither raises Updated nor stores the refill time. RefillByTheClock does both,
        // once for all its passes.
        if (!HasEmptySlot)
            return false;

        if (SelectNextBeginnerMission() is { } beginnerMission)
        {
            Log.D($"Adding beginner daily mission {beginnerMission.ID} to slot {FirstEmptySlot}");
            Place(beginnerMission);
            return true;
        }

        var hasPlaced = false;
        // The compound assignment evaluates its right side even after a success, so both types get
        // their turn. The slot check comes before the draw: with one slot free, a placed hard
        // mission leaves no draw for the easy one.
        foreach (var type in RefillTypes)
            hasPlaced |= HasEmptySlot && deck.Draw(type, 1, InPlay) is [var mission] && TryAdd(mission);
        return hasPlaced;
    }

    /// <returns>False when all slots are taken.</returns>
    public bool TryAdd(Mission mission)
    {
        if (!HasEmptySlot)
            return false;

        Log.D($"Adding daily mission {mission.ID} to slot {FirstEmptySlot}");
        Place(mission);
        return true;
    }

    public void Clear()
    {
        DropAll();
        RaiseUpdated();
    }

    public override void OnClaimed(MissionInstance instance)
    {
        // The instance must be in a slot, as an index of -1 would throw.
        save.ActiveDailyMissions[Array.IndexOf(save.ActiveDailyMissions, instance)] = null;
        RaiseUpdated();
    }

    protected override void RemoveAll() => Array.Clear(save.ActiveDailyMissions);

    private void Place(Mission mission)
    {
        var instance = new MissionInstance(mission);
        // Callers check for an empty slot first. The instance is stored before it is announced, so
        // listeners already find it in InPlay.
        save.ActiveDailyMissions[FirstEmptySlot] = instance;
        Activate(instance);
    }

    private Mission? SelectNextBeginnerMission()
    {
        var index = NextBeginnerIndex();
        if (index < 0)
            return null;

        var mission = deck.OfType(MissionType.BeginnerDaily)[index];
        save.BeginnerDailyMissionIndex = index + 1;
        Log.D($"Selected beginner daily mission {mission.ID} at index {index}");
        return mission;
    }

    /// <summary>-1 when the sequence is used up.</summary>
    private int NextBeginnerIndex()
    {
        var sequence = deck.OfType(MissionType.BeginnerDaily);
        // A saved index beyond a shortened sequence is clamped to its end: with 5 missions, 7
        // becomes 5 and the search gives -1. Missions already in play are skipped.
        var start = Math.Clamp(save.BeginnerDailyMissionIndex, 0, sequence.Count);
        return sequence.FindIndex(start, mission => InPlay.All(instance => instance.Mission != mission));
    }

    /// <summary>Fills the slots of a new save, and makes up for the refills that were missed while the game was closed.</summary>
    private void CheckAndRefillDailyMissions()
    {
        var now = clock.Now;
        if (save.LastDailyMissionRefillTime == DateTime.MinValue)
        {
            // Dating the first fill to the previous refill hour keeps earlier refills from
            // counting as missed. One pass per slot is enough even when each places a single
            // beginner mission.
            save.LastDailyMissionRefillTime = TimeUtil.WallClockToUtc(Schedule.GetPreviousDailyMissionRefillTime(now));
            RunPasses(save.ActiveDailyMissions.Length);
        }

        var last = TimeUtil.ToWallClock(save.LastDailyMissionRefillTime);
        // With refills at 8 and 20, a last refill at 9:00 and a start at 21:00 the same day give
        // one pass. Six slots limit the passes to 6 / 2 = 3, however long the absence.
        RefillByTheClock(Schedule.GetMissedDailyMissionRefillCount(last, now, rules.MaxDailyMissionSlots / RefillCount));
    }

    private void ScheduleNextDailyMissionRefill()
    {
        Stop();
        nextRefill = clock.Schedule(ProcessAutomaticDailyMissionRefill, NextRefillTime);
    }

    private void ProcessAutomaticDailyMissionRefill()
    {
        RefillByTheClock(passes: 1);
        ScheduleNextDailyMissionRefill();
    }

    private void RefillByTheClock(int passes)
    {
        // When nothing was placed, the stored time stays as it was, so these refills still count
        // as missed at the next Start.
        if (!RunPasses(passes))
            return;

        save.LastDailyMissionRefillTime = TimeUtil.WallClockToUtc(clock.Now);
        RaiseUpdated();
    }

    /// <returns>Whether any pass placed a mission.</returns>
    private bool RunPasses(int most)
    {
        var done = 0;
        while (done < most && RefillDailyMissions())
            done++;
        return done > 0;
    }
}
