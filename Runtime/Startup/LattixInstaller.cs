using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.IDs;
using Lattix.MessageQueue;
using Lattix.Saving;

namespace Lattix.Startup;

/// <summary>
/// Registers the services of the framework. The game derives its own installer, which calls these operations first: what is
/// registered later takes the place of what was there.
/// </summary>
public class LattixInstaller : ILattixInstaller
{
    private Container rootContainer = null!;

    /// <summary>Every area registers its own services, in one file.</summary>
    public virtual void Install(Container container)
    {
        rootContainer = container;
        StartupServices.Add(container);
        InjectionServices.Add(container);
        ConfigurationServices.Add(container);
        UtilServices.Add(container);
        MessageQueueServices.Add(container);
        SupportServices.Add(container);
        IDServices.Add(container);
    }

    public virtual Container InstallSaveGame(ISaveGameBase saveGame)
    {
        var container = rootContainer.CreateChild();
        container.AddInstance(saveGame);
        container.AddInstance(saveGame.GetType(), saveGame);
        container.AddShared<MessageQueueManagerResourceProvider>();
        container.AddShared<IInstantiator, InstantiationInjector>();
        return container;
    }

    public virtual void InstallSaveGameRuntime(Container saveGameContainer)
    {
        saveGameContainer.Resolve<MessageQueueManagerResourceProvider>().BecomeCurrentGame();
        var messages = saveGameContainer.Resolve<MessageQueueManager>();
        messages.GameMessages = messages.CreateMessageQueue(MessageQueueManager.GameMessagePriority);
        messages.LowPriorityGameMessages = messages.CreateMessageQueue(MessageQueueManager.LowGameMessagePriority);

        // Up to now the application's own injector answers.
        saveGameContainer.Resolve<SceneLoadInjector>().Enabled = false;
        saveGameContainer.AddShared<SceneLoadInjector>();
        var injector = saveGameContainer.Resolve<SceneLoadInjector>();
        injector.Enabled = true;
        foreach (var scene in World.Current.Scenes.Loaded.ToArray())
            injector.InjectLoadedScene(scene);
    }

    public virtual void UninstallSaveGameRuntime(Container saveGameContainer)
    {
        saveGameContainer.Resolve<MessageQueueManagerResourceProvider>().ResignCurrentGame();
        var messages = saveGameContainer.Resolve<MessageQueueManager>();
        messages.GameMessages = null;
        messages.LowPriorityGameMessages = null;

        saveGameContainer.Resolve<SceneLoadInjector>().Enabled = false;
        saveGameContainer.Remove<SceneLoadInjector>();
        saveGameContainer.Resolve<SceneLoadInjector>().Enabled = true;
        saveGameContainer.Dispose();
    }
}
