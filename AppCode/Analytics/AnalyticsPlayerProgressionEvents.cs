/*
 * Keeps the player's level as an analytics variable, and sends an event when it rises.
 */
using Lattix.Analytics;

namespace PDLX.Analytics;

/// <summary>Reports the player's level.</summary>
public static class AnalyticsPlayerProgressionEvents
{
    private const string UserPropertyPlayerLevel = "PlayerLevel";

    public static void SetPlayerLevel(int level) => AnalyticsManager.SetVariable(UserPropertyPlayerLevel, $"{level}");

    public static void PlayerLevelUp(int previousLevel, int newLevel)
    {
        Log.D($"player level up: {previousLevel} -> {newLevel}");
        BackendEvents.Send("Player Level Up", new() { ["previousLevel"] = previousLevel, ["newLevel"] = newLevel });
        // Keeps the variable in step with the event, so a caller reporting a level-up need not
        // call SetPlayerLevel too.
        SetPlayerLevel(newLevel);
    }
}
