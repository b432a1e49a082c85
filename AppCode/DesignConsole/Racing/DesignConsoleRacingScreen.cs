/*
 * Builds a console page whose controls write straight to the shared game constants and to the race
 * manager's override for the finishing gap. Build adds the result overrides first, then the timed
 * bot, the vibration scale and the start settings. Most controls take a getter and a setter, so
 * they look up the constants when they are called, while the enum grids are handed the value that
 * holds when Build runs. The two limits on the wait before the start are set through a pair of
 * methods that keep them in order.
 */
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Tuning;

namespace PDLX.DesignConsole.Racing;

/// <summary>Forces launches, shifts and results, and tunes the timed bot and the start of the next races.</summary>
public sealed class DesignConsoleRacingScreen : CheatScreen
{
    private const float CloseFinishSeconds = 0.01f;
    private const float MaxSecondsBeforeStart = 5f;
    private const float MaxVibrationScale = 100f;

    /// <summary>Far longer than any race. Times near the limits of a float would stall the race and its replay.</summary>
    private const float MaxRaceSeconds = 120f;

    /// <summary>
    /// Looked up on each use, so the callbacks below follow Constants.TimedBot if another settings
    /// object is put there.
    /// </summary>
    private GameplayConfigurationConstants.TimedBotSettings Bot => Constants.TimedBot;

    protected override void Build()
    {
        AddOverrides();
        AddSpace();
        AddTimedBot();
        AddFloatTextField(
            "Vibration Scale",
            0f,
            MaxVibrationScale,
            () => Constants.VibrationScale,
            scale => Constants.VibrationScale = scale
        );
        AddSpace();
        AddStart();
    }

    /// <summary>
    /// Null removes the override, which is different from 0, the value the tie button sets.
    /// </summary>
    private static void ForceSecondsDifference(float? seconds) => RacingGameManager.CheatOverrideRaceSecondsDifference = seconds;

    private void AddOverrides()
    {
        AddEnumSelectionGrid(
            "Override Launch Result",
            Constants.CheatOverrideLaunchQTEResult,
            grade => Constants.CheatOverrideLaunchQTEResult = grade,
            3
        );
        AddEnumSelectionGrid(
            "Override Shift Result",
            Constants.CheatOverrideShiftQTEResult,
            grade => Constants.CheatOverrideShiftQTEResult = grade,
            3
        );
        // The override may be null but the field needs a float, so NaN stands for no override. By
        // the button labels, a positive difference is a win and a negative one a loss.
        AddFloatTextField(
            "Race Seconds Difference",
            -MaxRaceSeconds,
            MaxRaceSeconds,
            static () => RacingGameManager.CheatOverrideRaceSecondsDifference ?? float.NaN,
            static seconds => ForceSecondsDifference(seconds)
        );
        AddButton("Win by .01 Seconds", static () => ForceSecondsDifference(CloseFinishSeconds));
        AddButton("Lose by .01 Seconds", static () => ForceSecondsDifference(-CloseFinishSeconds));
        AddButton("Perfect Tie", static () => ForceSecondsDifference(0f));
        AddButton("Reset", static () => ForceSecondsDifference(null));
    }

    private void AddTimedBot()
    {
        AddToggle("Timed Bot Forced", () => Bot.Forced, isOn => Bot.Forced = isOn);
        AddToggle("Timed Bot Enabled", () => Bot.Enabled, isOn => Bot.Enabled = isOn);
        AddFloatTextField("Timed Bot Target Time", 0f, MaxRaceSeconds, () => Bot.TargetTime, seconds => Bot.TargetTime = seconds);
        AddFloatTextField("Timed Bot +/- Variance", 0f, MaxRaceSeconds, () => Bot.Variance, seconds => Bot.Variance = seconds);
        AddFloatTextField("Timed Bot Time Fudge", 0f, MaxRaceSeconds, () => Bot.TimeFudge, seconds => Bot.TimeFudge = seconds);
        AddEnumSelectionGrid("Timed Bot Time Warp", Bot.TimeWarping, warping => Bot.TimeWarping = warping, 2);
    }

    private void AddStart()
    {
        AddToggle("Disable Launch", () => Constants.DisableLaunch, isOn => Constants.DisableLaunch = isOn);
        AddIntTextField("Max Mulligans", () => Constants.MaxMulligans, count => Constants.MaxMulligans = count);
        AddFloatTextField("False Start Delay", 0.1f, 7f, () => Constants.FalseStartDelay, seconds => Constants.FalseStartDelay = seconds);
        AddFloatTextField("Min Time Before Start", 0f, MaxSecondsBeforeStart, () => Constants.MinTimeBeforeStart, SetMinTimeBeforeStart);
        AddFloatTextField("Max Time Before Start", 0f, MaxSecondsBeforeStart, () => Constants.MaxTimeBeforeStart, SetMaxTimeBeforeStart);
        AddToggle("Use Pro Tree", () => Constants.UseProTree, isOn => Constants.UseProTree = isOn);
    }

    /// <summary>
    /// Raises the maximum when needed, so that minimum &lt;= maximum still holds. With a range of 2
    /// to 3, a new minimum of 4 gives 4 to 4, while 2.5 leaves the maximum at 3.
    /// </summary>
    private void SetMinTimeBeforeStart(float seconds)
    {
        Constants.MinTimeBeforeStart = seconds;
        Constants.MaxTimeBeforeStart = Math.Max(Constants.MaxTimeBeforeStart, seconds);
    }

    /// <summary>
    /// Mirror of the minimum's setter: with a range of 2 to 3, a new maximum of 1 pulls the minimum
    /// down and gives 1 to 1.
    /// </summary>
    private void SetMaxTimeBeforeStart(float seconds)
    {
        Constants.MaxTimeBeforeStart = seconds;
        Constants.MinTimeBeforeStart = Math.Min(Constants.MinTimeBeforeStart, seconds);
    }
}
