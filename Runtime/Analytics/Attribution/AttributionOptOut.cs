/*
 * Compares the device ID with the configured users and, on a match, stops the library, sets the
 * sharing filter and starts it again, so that the filter is in place before the restart. An
 * opt-out lasts for the life of this object, even if the list changes, while a device without a
 * match is checked again on the next call.
 */
using Lattix.GameData;

namespace Lattix.Analytics.Attribution;

/// <summary>Stops data sharing with partners on the devices that remote configuration lists.</summary>
internal sealed class AttributionOptOut(IAttributionSdk sdk, LattixConfiguration configuration, AttributionSteps steps)
{
    private bool didOptOut;

    /// <summary>Call it only while the library is running.</summary>
    public void DetermineOptOutStatus(string deviceID)
    {
        steps.Report($"Running DetermineOptOutStatus({deviceID})");
        if (didOptOut)
        {
            steps.Report("Already opted out");
            return;
        }

        steps.Report($"Users: ({string.Join(", ", configuration.AttributionOptOutUsers)})");
        // Entries are compared as text, exactly and with case.
        if (!configuration.AttributionOptOutUsers.Any(user => $"{user}" == deviceID))
        {
            steps.ProcessStep("No match");
            Log.D("Data sharing with third parties stays on");
            return;
        }

        didOptOut = true;
        steps.Report("Opting out of data sharing with third parties");
        steps.Report("Already running. Stopping SDK");
        sdk.Stop();
        sdk.SetSharingFilterForAllPartners();
        steps.Report("Already running. Restarting SDK");
        sdk.Start();
    }
}
