/*
 * Shows one state text and three buttons. The state is derived from the socket, while the buttons
 * act on the client.
 */
using Engine.Injection;
using Lattix.Util.Net.WebSocket;

namespace Lattix.DesignConsole.Screens.Backend;

/// <summary>Shows the state of the real-time connection, and opens or closes it.</summary>
public sealed class DesignConsoleLumiskScreen : DesignConsoleScreen
{
    private enum LumiskConnectingState
    {
        Connected,
        Connecting,
        NotConnected,
    }

    [InjectedProperty]
    private ILumiskWebSocketClient WebSocketClient { get; set; } = null!;

    [InjectedProperty]
    private IWebSocket WebSocket { get; set; } = null!;

    public override void OnPush()
    {
        // A delegate, so the text can follow the socket without the controls being rebuilt.
        AddText(() => $"Lumisk connection state: {GetConnectingState()}");
        AddSpace();
        AddButton("Reconnect", () => WebSocketClient.Reconnect("Mocked reconnect from design console"));
        AddSpace();
        AddButton("Connect", () => WebSocketClient.Connect(appLaunch: false));
        // The action returns before the disconnection has finished, so its outcome is seen in the
        // state text.
        AddButton(
            "Disconnect",
            () => AsyncUtil.FireAndForget(WebSocketClient.DisconnectAsync(pausing: false, clearQueue: false, reason: "design console"))
        );
    }

    /// <summary>
    /// Connected is tested first and wins if the socket reports both. If it reports neither, the
    /// result is NotConnected.
    /// </summary>
    private LumiskConnectingState GetConnectingState() =>
        WebSocket.IsConnected ? LumiskConnectingState.Connected
        : WebSocket.IsConnecting ? LumiskConnectingState.Connecting
        : LumiskConnectingState.NotConnected;
}
