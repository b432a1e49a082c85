using Lattix.Analytics;
using Lattix.Util.Text;

namespace PDLX.Analytics;

/// <summary>How players read the game's help.</summary>
public static class AnalyticsTipsEvents
{
    private const int MostTipCharacters = 50;

    /// <param name="auto">The player didn't ask for it.</param>
    public static void LoadingTipShown(string tip, int playerLevel, bool auto)
    {
        Log.D($"loading tip shown: {tip} (auto: {auto})");
        AnalyticsManager.LogEvent(
            new EventParameters(AnalyticsTarget.Backend, "Loading Tip Shown")
            {
                ["tip"] = tip.MaxSubstring(MostTipCharacters),
                ["playerLevel"] = playerLevel,
                ["auto"] = auto,
            }
        );
    }
}
