using Engine.Assets;
using PDLX.GameData;
using PDLX.Shared;

namespace PDLX.Teams;

/// <summary>The levels, name words, tags and challenge rewards of teams.</summary>
public sealed class TeamsConfiguration : DataAsset
{
    public TeamsConfiguration() => NumberLevels();

    /// <summary>The lowest first.</summary>
    public TeamLevelData[] TeamLevels { get; set; } =
    [
        .. TeamLevelTable.Rows.Select(static row => new TeamLevelData
        {
            Experience = row.Experience,
            PlayerCap = row.PlayerCap,
            DisplayedRewardsAtLevel = row.Rewards,
        }),
    ];

    public TeamChallengeRewards TeamChallengeRewards { get; set; } = new();

    /// <summary>A team's name is one of these words and one of <see cref="LastNames"/>.</summary>
    public string[] FirstNames { get; set; } = TeamNameWords.First;

    public string[] LastNames { get; set; } = TeamNameWords.Last;

    /// <summary>A team chooses from these, and the team list filters by them.</summary>
    public string[] Tags { get; set; } =
    ["Kind", "Spiteful", "All-Organic", "Superficial", "Underwhelming", "Please-Sir-Could-I-Have-Another"];

    /// <summary>Granted to every player, as are <see cref="DefaultOwnedBanners"/>.</summary>
    public AvatarInventoryItem[] DefaultOwnedAvatars { get; set; } = [];

    public BannerInventoryItem[] DefaultOwnedBanners { get; set; } = [];

    /// <summary>The highest level that a team has reached; at least the first.</summary>
    public TeamLevelData GetLevelForExperience(int cumulativeExperience)
    {
        var place = Array.BinarySearch(TeamLevels, new TeamLevelData { CumulativeExperience = cumulativeExperience });
        return TeamLevels[place >= 0 ? place : Math.Max(0, ~place - 1)];
    }

    protected override void OnLoaded() => NumberLevels();

    /// <summary>Fills in the level numbers and cumulative experience, which the data leaves out.</summary>
    private void NumberLevels()
    {
        for (var i = 0; i < TeamLevels.Length; i++)
        {
            var level = TeamLevels[i];
            level.Level = i + 1;
            if (i == 0)
                level.Experience = 0;
            else
                level.CumulativeExperience = TeamLevels[i - 1].CumulativeExperience + level.Experience;
        }
    }

    /// <summary>Levels are compared by the experience at which teams reach them.</summary>
    public sealed class TeamLevelData : IComparable<TeamLevelData>
    {
        public int Level { get; set; }

        /// <summary>The experience from the previous level to this one.</summary>
        public int Experience { get; set; }

        /// <summary>Describes what the level brings.</summary>
        public string DisplayedRewardsAtLevel { get; set; } = "";

        /// <summary>The total experience at which the level is reached.</summary>
        public int CumulativeExperience { get; set; }

        /// <summary>How many members a team may have.</summary>
        public int PlayerCap { get; set; }

        public int CompareTo(TeamLevelData? other) => other is null ? 1 : CumulativeExperience.CompareTo(other.CumulativeExperience);
    }
}
