namespace Lattix.Util.Time;

/// <summary>The game clock. Rules of the game read this and never the clock of the device, which players can change.</summary>
public interface ITimeSource
{
    DateTime Now { get; }

    /// <summary>A developer has put the game clock on the clock of the device.</summary>
    bool UsingDeviceTime { get; }

    /// <summary>Milliseconds since 1970, as told by a server when one has been heard.</summary>
    long BestGuessCurrentMillis { get; }

    DateTime BestGuessCurrentDateTime { get; }

    TimeSpan AppCurrentSessionTime { get; }

    TimeSpan AppTotalSessionTime { get; }

    DateTime BuildDate { get; }
}
