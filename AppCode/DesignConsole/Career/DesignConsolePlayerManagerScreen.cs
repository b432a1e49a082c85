using Engine.Injection;
using PDLX.Rewards.Entries;
using PDLX.SaveData;

namespace PDLX.DesignConsole.Career;

/// <summary>Sets the player's level, one level at a time, so that each unlocks what it would in play.</summary>
public sealed class DesignConsolePlayerManagerScreen() : SaveGameCheatScreen("Player Level")
{
    /// <summary>Each step is a level-up with its events and analytics, so a typed number needs a limit.</summary>
    public const int MaxLevel = 200;

    [InjectedProperty]
    private PlayerManager Player { get; set; } = null!;

    protected override void Build()
    {
        AddText("Expected Level", () => $"{GetExpectedLevel()}");
        AddPlusMinusControl("Current Level", () => Player.Level, SetLevel);
    }

    private int GetExpectedLevel() =>
        1
        + Configuration
            .Missions.CareerMilestones.Take(Data.Missions.CareerMilestoneIndex)
            .Count(static milestone => milestone.Rewards.OfType<RewardEntryLevel>().Any());

    private void SetLevel(int level)
    {
        level = Math.Clamp(level, 1, MaxLevel);

        // Other screens write the saved level directly, and may have put it far outside the range.
        Data.Player.Level = Math.Clamp(Data.Player.Level, 0, MaxLevel + 1);
        while (Player.Level > level)
            Player.LevelDown();
        while (Player.Level < level)
            Player.LevelUp();
    }
}
