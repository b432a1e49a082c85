using Lattix.Util.Time;

namespace PDLX.Menu.Widgets;

/// <summary>Formats a remaining time only when its text would change, for views that ask every frame.</summary>
internal sealed class Countdown(int units)
{
    private TimeSpan displayed = TimeSpan.MinValue;

    public bool TryUpdate(TimeSpan remaining, [NotNullWhen(true)] out string? text)
    {
        remaining = remaining > TimeSpan.Zero ? remaining : TimeSpan.Zero;
        text = TimeUtil.UpdateTimespanUnits(remaining, units, ref displayed)
            ? TimeUtil.StringFromTimespan(remaining, units, showSmallestEmptyUnits: true)
            : null;
        return text is not null;
    }
}
