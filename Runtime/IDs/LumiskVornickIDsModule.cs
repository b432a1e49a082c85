using Lattix.Util.Net.Services.Authentication;
using Lattix.Util.Net.WebSocket;

namespace Lattix.IDs;

/// <summary>Stores the ids that arrive over the socket. The user key is dropped whenever the signed-in user changes.</summary>
public sealed class LumiskVornickIDsModule(IVornickIDsDataSource ids, Lazy<ILumiskWebSocketClient> lumisk, Lazy<IBackendAuth> backendAuth)
    : IVornickIDFetcherModule
{
    public event Action? IDsReceived;

    public void Initialize()
    {
        backendAuth.Value.StateChanged += OnBackendAuthStateChanged;

        var idsMessenger = new VornickIDsWebSocketMessenger();
        idsMessenger.IdsReceived += OnIdsReceived;
        lumisk.Value.RegisterMessenger(idsMessenger);

        var authMessenger = new BackendAuthWebSocketMessenger();
        authMessenger.UserKeyReceived += key => ids[VornickIDType.UserKey] = key;
        lumisk.Value.RegisterMessenger(authMessenger);
    }

    private void OnBackendAuthStateChanged(object? sender, EventArgs e) => ids[VornickIDType.UserKey] = "";

    private void OnIdsReceived(string? deviceID, string? globalID)
    {
        ids[VornickIDType.VornickDeviceID] = deviceID;
        ids[VornickIDType.VornickGlobalID] = globalID;
        IDsReceived?.Invoke();
    }
}
