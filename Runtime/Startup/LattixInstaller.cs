using Engine.Injection;
using Lattix.Analytics;
using Lattix.Badges;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.IDs;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Saving.DataStorage;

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
        AnalyticsServices.Add(container);
        SavingServices.Add(container);
    }

    public virtual Container InstallSaveGame<TMainData, TGameData>(SaveGameBase<TMainData, TGameData> saveGame)
        where TMainData : class
        where TGameData : GameDataBase
    {
        var container = rootContainer.CreateChild();
        container.AddInstance(saveGame);
        container.AddInstance(saveGame.GetType(), saveGame);
        container.AddInstance(saveGame.GameData);
        SavingServices.AddForSaveGame(container, saveGame);
        container.AddShared<MessageQueueManagerResourceProvider>();
        container.AddShared<BadgeService>();
        container.AddForward<IBadgeService, BadgeService>();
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

        saveGameContainer.Resolve<CurrencyManager>().BecomeCurrentGame();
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
        saveGameContainer.Resolve<CurrencyManager>().ResignCurrentGame();
        saveGameContainer.Dispose();
    }
}
