/*
 * Registers the shared message queue manager and the factory it takes for making queues by
 * priority and container.
 */
using Engine.Injection;

namespace Lattix.MessageQueue;

internal static class MessageQueueServices
{
    public static void Add(Container container)
    {
        container.AddShared<MessageQueueManager>();
        container.AddShared<IStringFetcher, DefaultStringFetcher>();
        container.AddPerRequest<MessageQueue>();
        container.AddParameterFactory<int, Container, MessageQueue>();
    }
}
