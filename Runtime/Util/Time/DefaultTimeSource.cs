/*
 * Keeps no state and forwards each read to the static clocks: Now follows GameTime, which the
 * tweakable constants may steer, while the best guesses come straight from TimeUtil, so the two
 * can differ.
 */
using Lattix.GameData;

namespace Lattix.Util.Time;

/// <summary>The game clock as services receive it.</summary>
public sealed class DefaultTimeSource : ITimeSource
{
    public DateTime Now => GameTime.Now;

    public bool UsingDeviceTime => GameTime.UsingDeviceTime;

    public long BestGuessCurrentMillis => TimeUtil.CurrentTime;

    public DateTime BestGuessCurrentDateTime => TimeUtil.BestGuessCurrentDateTime;

    public TimeSpan AppCurrentSessionTime => TimeSpan.FromMilliseconds(TimeUtil.AppCurrentSessionTime);

    public TimeSpan AppTotalSessionTime => TimeSpan.FromMilliseconds(TimeUtil.AppTotalSessionTime);

    public DateTime BuildDate => BuildInfo.BuildDate;
}
