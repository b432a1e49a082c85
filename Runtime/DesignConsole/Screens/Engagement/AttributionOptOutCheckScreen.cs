/*
 * Puts the device ID, the recorded decision steps and the configured opt-out IDs together, so that
 * a match can be checked by eye.
 */
using Engine.Injection;
using Lattix.Analytics.Attribution;
using Lattix.GameData;
using Lattix.IDs;

namespace Lattix.DesignConsole.Screens.Engagement;

/// <summary>Shows how it was decided whether this device's data is kept from the attribution service's partners.</summary>
public sealed class AttributionOptOutCheckScreen : DesignConsoleScreen
{
    [InjectedProperty]
    private LattixConfiguration Configuration { get; set; } = null!;

    [InjectedProperty]
    private AttributionSteps Steps { get; set; } = null!;

    public override void OnPush()
    {
        var deviceID = VornickIDs.VornickDeviceID;
        AddText("Vornick Device ID: ", deviceID);
        AddText("processing: ", string.Join('\n', Steps.Lines));
        // Each ID is formatted as text and compared exactly, including case: "ab1" does not match
        // a device ID of "AB1".
        AddText(
            "Opted Out Ids: ",
            () => string.Concat(Configuration.AttributionOptOutUsers.Select(id => $"{id}" == deviceID ? $"{id}: match\n" : $"{id}\n"))
        );
    }
}
