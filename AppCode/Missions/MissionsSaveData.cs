using Lattix.Saving.Serialization;

namespace PDLX.Missions;

/// <summary>The missions of a player.</summary>
public sealed class MissionsSaveData : ReflectionSerializable
{
    /// <summary>By their slots; null for an empty one.</summary>
    public MissionInstance?[] ActiveDailyMissions { get; set; } = [];

    /// <summary>The zero date before the first.</summary>
    public DateTime LastDailyMissionRefillTime { get; set; }

    /// <summary>Which of the beginners' missions comes next.</summary>
    public int BeginnerDailyMissionIndex { get; set; }

    /// <summary>Those of this season that have been dealt, also when they are done.</summary>
    public List<MissionInstance> ActiveSeasonalMissions { get; private set; } = [];

    // Days of the device's calendar; the end is the first day of the next season.

    public DateTime SeasonStart { get; set; }

    public DateTime SeasonEnd { get; set; }

    /// <summary>When the season began that the clock showed before it was set back; otherwise the zero date.</summary>
    public DateTime SeasonStartBeforeSetBack { get; set; }

    /// <summary>Points that rewards have brought in this season.</summary>
    public int SeasonProgress { get; set; }

    public bool BeginnerSeasonMissionsAdded { get; set; }

    public bool BeginnerSeasonComplete { get; set; }

    public MissionInstance? CurrentCareerMilestone { get; set; }

    public int CareerMilestoneIndex { get; set; }

    /// <summary>Drops the missions that the catalogue no longer has.</summary>
    public override bool Validate()
    {
        for (var i = 0; i < ActiveDailyMissions.Length; i++)
        {
            if (ActiveDailyMissions[i]?.IsValidInCollection() != false)
                continue;

            ActiveDailyMissions[i] = null;
            Log.D($"Invalid daily mission at index {i}, setting to null");
        }

        for (var i = ActiveSeasonalMissions.Count - 1; i >= 0; i--)
        {
            if (ActiveSeasonalMissions[i]?.IsValidInCollection() == true)
                continue;

            ActiveSeasonalMissions.RemoveAt(i);
            Log.D($"Invalid seasonal mission at index {i}, removing");
        }

        if (CurrentCareerMilestone?.IsValidInCollection() == false)
        {
            CurrentCareerMilestone = null;
            Log.D("Invalid career milestone, setting to null");
        }

        return base.Validate();
    }
}
