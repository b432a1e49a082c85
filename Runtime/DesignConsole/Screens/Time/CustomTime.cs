namespace Lattix.DesignConsole.Screens.Time;

/// <summary>The step of the developer's own choice on the time screen.</summary>
internal sealed class CustomTime
{
    /// <summary>A larger step would take the game clock out of the calendar from any date.</summary>
    private const double MaxSeconds = 7000.0 * DesignConsoleTimeScreen.Year;

    /// <summary>In whole seconds.</summary>
    public TimeSpan Value { get; private set; }

    public void SetSeconds(double seconds) => Value = TimeSpan.FromSeconds((long)Math.Clamp(seconds, 0.0, MaxSeconds));
}
