using Engine.Assets;
using PDLX.GameData;

namespace PDLX.Teams;

/// <summary>How teams grow, how they may be called, and what they play for.</summary>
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

    // A name has one word of each.

    public string[] FirstNames { get; set; } = TeamNameWords.First;

    public string[] LastNames { get; set; } = TeamNameWords.Last;

    /// <summary>By which players find a team that suits them.</summary>
    public string[] Tags { get; set; } =
    ["Kind", "Spiteful", "All-Organic", "Superficial", "Underwhelming", "Please-Sir-Could-I-Have-Another"];

    // What every player has from the start.

    public AvatarInventoryItem[] DefaultOwnedAvatars { get; set; } = [];

    public BannerInventoryItem[] DefaultOwnedBanners { get; set; } = [];

    /// <summary>The highest level that a team has reached; the first one in any case.</summary>
    public TeamLevelData GetLevelForExperience(int cumulativeExperience)
    {
        var place = Array.BinarySearch(TeamLevels, new TeamLevelData { CumulativeExperience = cumulativeExperience });
        return TeamLevels[place >= 0 ? place : Math.Max(0, ~place - 1)];
    }

    protected override void OnLoaded() => NumberLevels();

    /// <summary>Files only say how far it is from each level to the next.</summary>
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

        /// <summary>What it takes from the level before.</summary>
        public int Experience { get; set; }

        /// <summary>What players read about it.</summary>
        public string DisplayedRewardsAtLevel { get; set; } = "";

        /// <summary>What it takes from the beginning.</summary>
        public int CumulativeExperience { get; set; }

        /// <summary>How many members a team may have.</summary>
        public int PlayerCap { get; set; }

        public int CompareTo(TeamLevelData? other) => other is null ? 1 : CumulativeExperience.CompareTo(other.CumulativeExperience);
    }
}
