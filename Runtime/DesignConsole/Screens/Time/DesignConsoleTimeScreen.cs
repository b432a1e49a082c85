/*
 * Offers controls for the engine's time scale and for the offset of the game clock, and lists the
 * clock readings below them. The step and midnight buttons go through AddTime, which adds to the
 * stored offset; a reset sets it to zero. Both end in SetOffset, which stores the value and
 * announces the change if the offset is in use.
 */
using Engine.Injection;
using Lattix.DesignConsole.Controls;
using Lattix.GameData;
using Lattix.Util.Notifications;
using Lattix.Util.Time;

namespace Lattix.DesignConsole.Screens.Time;

/// <summary>Moves the game clock and scales the engine's time. The offset acts only while the game clock follows the device.</summary>
public sealed class DesignConsoleTimeScreen() : DesignConsoleScreen("Time")
{
    // In seconds
    public const int Minute = 60;
    public const int Hour = Minute * 60;
    public const int Day = Hour * 24;
    public const int Week = Day * 7;
    /// <summary>
    /// Four weeks are 28 days, so twelve of these steps make 336 days and not a Year.
    /// </summary>
    public const int Month = Week * 4;
    public const int Year = Day * 365;

    private static readonly TimeSpan AlmostMidnight = new(23, 59, 30);

    private static readonly (string Label, int Seconds)[] TimeAmounts =
    [
        ("Minute (60)", Minute),
        ("Hour (Minute * 60)", Hour),
        ("Day (Hour * 24)", Day),
        ("Week (Day * 7)", Week),
        ("Month (Week * 4)", Month),
        ("Year (Day * 365)", Year),
    ];

    /// <summary>
    /// Kept for the life of the screen, as its drift is counted from its creation.
    /// </summary>
    private readonly ClockReadout readout = new();

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    [InjectedProperty]
    private CustomTime CustomTime { get; set; } = null!;

    private IConstants Constants => ConstantsManager.Constants;

    public override void OnPush()
    {
        var clock = World.Current.Clock;
        AddSlider("Time Scale", 0f, 5f, () => (float)clock.TimeScale, scale => clock.TimeScale = scale);
        AddButton("Reset Time Scale", () => clock.TimeScale = 1.0);
        AddToggle("Use Local Device Time", () => Constants.UseLocalTime, ToggleUseLocalTime);
        // Shown only while the offset has an effect. Rounding to whole milliseconds hides
        // floating-point residue from repeated steps.
        AddGroup(
            () => Constants.UseLocalTime,
            new DesignConsoleTextControl(
                "Current time offset",
                () => $"{TimeSpan.FromMilliseconds(Math.Round(Constants.LocalTimeSecondsOffset * TimeSpan.MillisecondsPerSecond))}"
            )
        );
        foreach (var (label, seconds) in TimeAmounts)
            AddStep(() => label, () => seconds);
        // Passed as functions so that the click uses the value as last edited on the custom time
        // screen, without rebuilding this button.
        AddStep(() => $"_customTime ({CustomTime.Value})", () => CustomTime.Value.TotalSeconds);
        AddScreenButton("Edit _customTime", () => new CustomTimeScreen(CustomTime));
        AddButton("Set to 11:59:30 PM", () => SkipToAlmostMidnight(GameTime.Now));
        AddButton("Set LOCAL to 11:59:30 PM", () => SkipToAlmostMidnight(ClockReadout.LocalGameTime));
        AddButton("Reset Time Offset", ResetTimeOffset);
    }

    public override void OnGUI(IDesignConsoleDisplayer displayer)
    {
        base.OnGUI(displayer);
        foreach (var line in readout.Read(Constants))
            DesignConsoleTextControl.DisplayOnce(line);
    }

    private static void PostNotification() => NotificationCenter.DefaultCenter.PostNotification(new TimeChangeNotification());

    private void AddStep(Func<string> label, Func<double> seconds)
    {
        AddButton(() => $"Add 1 {label()}", _ => AddTime(seconds())).BackgroundColor = new Color(0f, 1f, 0f);
        AddButton(() => $"Subtract 1 {label()}", _ => AddTime(-seconds())).BackgroundColor = new Color(1f, 0f, 0f);
    }

    /// <summary>
    /// Posts in both directions, since either one changes which clock the game follows.
    /// </summary>
    private void ToggleUseLocalTime(bool isOn)
    {
        Constants.UseLocalTime = isOn;
        PostNotification();
    }

    /// <summary>
    /// Stays within the current day and may go backwards: at 22:00:00 it adds 7170 seconds, at
    /// 23:59:50 it subtracts 20.
    /// </summary>
    private void SkipToAlmostMidnight(DateTime now) => AddTime((AlmostMidnight - now.TimeOfDay).TotalSeconds);

    private void AddTime(double seconds) => SetOffset(Constants.LocalTimeSecondsOffset + seconds);

    private void ResetTimeOffset() => SetOffset(0.0);

    /// <summary>
    /// The offset is stored even while the device clock is not followed. No notification is needed
    /// then, as game time has not moved; switching the clock on later posts one.
    /// </summary>
    private void SetOffset(double seconds)
    {
        Constants.LocalTimeSecondsOffset = seconds;
        if (Constants.UseLocalTime)
            PostNotification();
    }
}
