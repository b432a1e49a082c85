using PDLX.Ladder;
using PDLX.RaceEvents;

namespace PDLX.Startup;

/// <summary>Sends half of all installations straight into the first licence race, until they have won it.</summary>
public sealed class StartupRouteService(LicenseManager license, IRaceResultsManager results)
{
    public const string FirstLicenseEventBucketTestId = "LoadFirstLicenseEvent";

    private const float FirstLicenseEventBucketThreshold = 0.5f;

    public static bool LoadFirstLicenseEventEnabled =>
        FirstLaunchBucketing.GetOrAssignValue(FirstLicenseEventBucketTestId) >= FirstLicenseEventBucketThreshold;

    public bool ShouldLoadFirstLicenseEvent() =>
        LoadFirstLicenseEventEnabled && license.AllEvents.Count > 0 && license.GetEventState(0) != LicenseEventState.Completed;

    /// <summary>Makes the first licence event the next race.</summary>
    public AbstractRaceEvent PrepareFirstLicenseEvent()
    {
        var first = license.AllEvents[0];
        results.SetNextLicenseEvent(first);
        return first;
    }
}
