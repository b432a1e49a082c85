namespace Lattix.Util.Net.WebSocket;

/// <summary>Gives the socket client its turn in every frame.</summary>
internal sealed class LumiskWebSocketBehaviour(ILumiskWebSocketClient client) : Component
{
    protected override void Update() => client.UpdateWebSocket();
}
