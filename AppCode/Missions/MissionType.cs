namespace PDLX.Missions;

/// <summary>From which pool a mission is drawn. Save games store the numbers.</summary>
public enum MissionType
{
    Easy = 0,
    Hard = 1,
    Seasonal = 2,
    CareerMilestone = 3,
    BeginnerDaily = 4,
    BeginnerSeasonal = 5,
}

/// <summary>Each pool belongs to one of three families.</summary>
public static class MissionTypeAdditions
{
    public static bool IsDaily(this MissionType type) => type is MissionType.Easy or MissionType.Hard or MissionType.BeginnerDaily;

    public static bool IsSeasonal(this MissionType type) => type is MissionType.Seasonal or MissionType.BeginnerSeasonal;

    public static bool IsCareerMilestone(this MissionType type) => type is MissionType.CareerMilestone;
}
