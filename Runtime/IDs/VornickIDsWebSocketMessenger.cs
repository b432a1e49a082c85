using Engine.Json;
using Lattix.Util.Collections;
using Lattix.Util.Net.WebSocket;

namespace Lattix.IDs;

/// <summary>Receives the device ID and the global ID, which the real-time service sends on every connection.</summary>
public sealed class VornickIDsWebSocketMessenger : IWebSocketMessenger
{
    public const string ModuleID = "ids";
    public const string VornickDeviceIDKey = "qvd-vornick-device-id";
    public const string VornickGlobalIDKey = "qvd-vornick-global-id";

    /// <summary>With the device ID and the global ID; each is empty when it is missing.</summary>
    public event Action<string?, string?>? IdsReceived;

    public string MessengerID => ModuleID;

    public void MessageReceived(JsonMap message) => SocketLog.WriteMessage(message);

    public void ConfigReceived(JsonMap? config)
    {
        var deviceID = config.GetStringValue(VornickDeviceIDKey, "");
        var globalID = config.GetStringValue(VornickGlobalIDKey, "");
        SocketLog.Write($"Received vornick device ID: {deviceID}. Received vornick global ID: {globalID}.");
        IdsReceived?.Invoke(deviceID, globalID);
    }
}
