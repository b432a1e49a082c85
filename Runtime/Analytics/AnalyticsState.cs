/*
 * Lets AnalyticsManager.GetState tell a missing instance from a stopped or running one.
 */
namespace Lattix.Analytics;

public enum AnalyticsState
{
    Uninitialized = 0,
    Stopped = 1,
    Running = 2,
}
