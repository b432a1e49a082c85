using Engine.Injection;

namespace Lattix.MessageQueue;

/// <summary>Lets the messages of the current save game receive that game's services.</summary>
/// <param name="container">The save game's own.</param>
public sealed class MessageQueueManagerResourceProvider(MessageQueueManager manager, Container container)
{
    public void BecomeCurrentGame() => manager.SetMessageQueueContainer(container);

    public void ResignCurrentGame() => manager.SetMessageQueueContainer(null);
}
