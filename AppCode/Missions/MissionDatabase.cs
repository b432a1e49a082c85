using Lattix.GameData;
using Lattix.Saving;

namespace PDLX.Missions;

/// <summary>All missions in their order, and by which rules they are dealt.</summary>
public sealed class MissionDatabase : ItemDatabase<Mission, Mission>
{
    public int MaxDailyMissionSlots { get; set; } = 6;

    /// <summary>Hours of the device's day at which new missions come, the earliest first.</summary>
    public int[] RefillHours { get; set; } = [6, 14, 22];

    /// <summary>For a player who does not want to wait.</summary>
    public CurrencyAmount RefillCost { get; set; } = new(CurrencyType.Gold, 50);

    public string EmptyCareerMissionBarTitle { get; set; } = "All Milestones Complete!";

    public string EmptyDailyMissionBarTitle { get; set; } = "Empty Mission Slot";

    public string EmptySeasonMissionBarTitle { get; set; } = "Empty Mission Slot";

    public string SeasonsLockedBehindLicenseTitle { get; set; } = "Complete Your License to Unlock Season Missions";

    public DayOfWeek SeasonStartDayOfWeek { get; set; } = DayOfWeek.Tuesday;

    public int SeasonalMissionsPerWeek { get; set; } = 10;

    /// <summary>For the developer console.</summary>
    public Mission[] BeginnerDailyMissions { get; set; } = [];

    /// <summary>One after the other.</summary>
    public Mission[] CareerMilestones { get; set; } = [];
}
