using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.MessageQueue;

namespace Lattix.Startup;

/// <summary>
/// Registers the services of the framework. The game derives its own installer, which calls these operations first: what is
/// registered later takes the place of what was there.
/// </summary>
public class LattixInstaller : ILattixInstaller
{
    public virtual void Install(Container container)
    {
        InjectionServices.Add(container);
        ConfigurationServices.Add(container);
        StartupServices.Add(container);
        UtilServices.Add(container);
        MessageQueueServices.Add(container);
    }

    public virtual void InstallSaveGameRuntime(Container saveGameContainer)
    {
        saveGameContainer.Resolve<MessageQueueManagerResourceProvider>().BecomeCurrentGame();
        var messages = saveGameContainer.Resolve<MessageQueueManager>();
        messages.GameMessages = messages.CreateMessageQueue(MessageQueueManager.GameMessagePriority);
        messages.LowPriorityGameMessages = messages.CreateMessageQueue(MessageQueueManager.LowGameMessagePriority);
    }

    public virtual void UninstallSaveGameRuntime(Container saveGameContainer)
    {
        saveGameContainer.Resolve<MessageQueueManagerResourceProvider>().ResignCurrentGame();
        saveGameContainer.Resolve<MessageQueueManager>().GameMessages = null;
        saveGameContainer.Resolve<MessageQueueManager>().LowPriorityGameMessages = null;
        saveGameContainer.Dispose();
    }
}
