/*
 * Calls MemoryStatsBridge.Sample on the first Update, because nextSampleTime starts at 0, and then
 * at least three seconds apart in unscaled time.
 */
namespace Lattix.Util.Diagnostics;

/// <summary>Takes the memory figures every few seconds.</summary>
internal sealed class MemorySampler : Component
{
    private const double IntervalSeconds = 3.0;

    private double nextSampleTime;

    protected override void Update()
    {
        if (Clock.UnscaledTime < nextSampleTime)
            return;

        nextSampleTime = Clock.UnscaledTime + IntervalSeconds;
        MemoryStatsBridge.Sample("tick");
    }
}
