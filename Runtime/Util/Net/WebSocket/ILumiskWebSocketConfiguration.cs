/*
 * Tells whether the real-time connection is enabled; the default implementation always says yes.
 */
namespace Lattix.Util.Net.WebSocket;

public interface ILumiskWebSocketConfiguration
{
    bool Enabled { get; }
}

public sealed class DefaultLumiskWebSocketConfiguration : ILumiskWebSocketConfiguration
{
    public bool Enabled => true;
}
