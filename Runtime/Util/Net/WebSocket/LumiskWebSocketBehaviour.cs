namespace Lattix.Util.Net.WebSocket;

/// <summary>Updates the socket client in every frame.</summary>
internal sealed class LumiskWebSocketBehaviour(ILumiskWebSocketClient client) : Component
{
    protected override void Update() => client.UpdateWebSocket();
}
