/*
 * Fills the root container with the framework's services and builds a child container for a save
 * game. Install must come first, because it keeps the root container from which InstallSaveGame
 * makes the child. InstallSaveGameRuntime then makes the child current: it creates the message
 * queues, moves scene injection from the root's injector to the child's, and tells the game's
 * managers. UninstallSaveGameRuntime hands injection back and disposes the child. What the child
 * does not register is looked up in the root, and the change of injectors depends on that.
 */
using Engine.Injection;
using Lattix.Ads;
using Lattix.Analytics;
using Lattix.Badges;
using Lattix.Consent;
using Lattix.DependencyInjection;
using Lattix.DesignConsole;
using Lattix.DesignConsole.Screens;
using Lattix.GameData;
using Lattix.IDs;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Surveys;
using Lattix.MessageQueue;
using Lattix.Purchases;
using Lattix.PushNotifications;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Util;
using Lattix.Util.LocalNotifications;
using Lattix.Util.Net.Services;
using Lattix.Util.Ratings;

namespace Lattix.Startup;

/// <summary>
/// Registers the services of the framework. The game derives its own installer, which calls these operations first: what is
/// registered later takes the place of what was there.
/// </summary>
public class LattixInstaller : ILattixInstaller
{
    private Container rootContainer = null!;

    /// <summary>The game's <see cref="PromoCodeRedeemer"/>; null for a game without promo codes.</summary>
    protected virtual Type? PromoCodeRedeemerType => null;

    /// <summary>Every area registers its own services, in one file.</summary>
    public virtual void Install(Container container)
    {
        rootContainer = container;
        DesignConsoleServices.Add(container);
        StartupServices.Add(container);
        InjectionServices.Add(container);
        ConfigurationServices.Add(container);
        UtilServices.Add(container);
        MessageQueueServices.Add(container);
        SupportServices.Add(container);
        IDServices.Add(container);
        AnalyticsServices.Add(container);
        SavingServices.Add(container);
        WebServices.Add(container);
        GuildServices.Add(container);
        PurchaseServices.Add(container);
        ConsentServices.Add(container);
        AdServices.Add(container);
        PushServices.Add(container);
        LocalNotificationService.Install(container);
        DiagnosticsServices.Add(container);
        container.AddShared<SurveyService>();
    }

    public virtual Container InstallSaveGame<TMainData, TGameData>(SaveGameBase<TMainData, TGameData> saveGame)
        where TMainData : MainDataBase<TGameData>
        where TGameData : GameDataBase
    {
        var container = rootContainer.CreateChild();
        // The same object is registered under its generic base, its interface and its own class,
        // so that services can ask for whichever they know. The class is known only at run time,
        // hence the Type argument.
        container.AddInstance(saveGame);
        container.AddInstance<ISaveGameBase>(saveGame);
        container.AddInstance(saveGame.GetType(), saveGame);
        container.AddInstance(saveGame.Identity);
        container.AddInstance(saveGame.Transactions);
        container.AddInstance(saveGame.GameData);
        container.AddInstance(saveGame.GameDataBase);
        container.AddInstance(saveGame.GameData.Expirables);
        container.AddInstance(saveGame.GameData.Inventory);
        container.AddShared<CurrencyManager>();
        container.AddShared<InventoryManager>();
        container.AddShared<ExpirablesManager>();
        container.AddShared<ICurrencyData, InventoryBackedCurrencyData>();
        container.AddShared<RatingsPromptManager>();
        container.AddShared<AdvertisingEvents>();
        container.AddShared<MessageQueueManagerResourceProvider>();
        container.AddShared<IPurchaseResultFactory, DefaultPurchaseResultFactory>();
        container.AddShared<BadgeService>();
        container.AddForward<IBadgeService, BadgeService>();
        container.AddShared<IInstantiator, InstantiationInjector>();
        // Registered twice: under the game's own type, and under PromoCodeRedeemer by a factory
        // that resolves the first, so both lead to one shared object. The type must derive from
        // PromoCodeRedeemer, or the cast fails on resolving.
        if (PromoCodeRedeemerType is { } redeemer)
        {
            container.AddShared(redeemer, redeemer);
            container.AddFactory(scope => (PromoCodeRedeemer)scope.Resolve(redeemer));
        }

        container.AddShared<StoreItemContext>();
        container.AddShared<RewardDataContext>();
        return container;
    }

    public virtual void InstallSaveGameRuntime(Container saveGameContainer)
    {
        saveGameContainer.Resolve<MessageQueueManagerResourceProvider>().BecomeCurrentGame();
        var messages = saveGameContainer.Resolve<MessageQueueManager>();
        // The message manager outlives the save game, so it gets new queues here and loses them
        // again on uninstalling.
        messages.GameMessages = messages.CreateMessageQueue(MessageQueueManager.GameMessagePriority);
        messages.LowPriorityGameMessages = messages.CreateMessageQueue(MessageQueueManager.LowGameMessagePriority);

        // Until now the root container's injector was in charge.
        saveGameContainer.Resolve<SceneLoadInjector>().Enabled = false;
        // The root's injector had to be switched off before this registration, while resolving
        // still led to it. From here on the child's own is found.
        saveGameContainer.AddShared<SceneLoadInjector>();
        var injector = saveGameContainer.Resolve<SceneLoadInjector>();
        injector.Enabled = true;
        // These scenes were loaded before this injector was on, so they are injected by hand, from
        // a snapshot of the list.
        foreach (var scene in World.Current.Scenes.Loaded.ToArray())
            injector.InjectLoadedScene(scene);

        // A game without promo codes has no redeemer; TryResolve then gives null and that step
        // does nothing.
        SaveGameSteps.RunEach(
            () => saveGameContainer.Resolve<CurrencyManager>().BecomeCurrentGame(),
            () => saveGameContainer.Resolve<RatingsPromptManager>().BecomeCurrentGame(),
            () => saveGameContainer.TryResolve<PromoCodeRedeemer>()?.BecomeCurrentGame()
        );
    }

    public virtual void UninstallSaveGameRuntime(Container saveGameContainer)
    {
        saveGameContainer.Resolve<MessageQueueManagerResourceProvider>().ResignCurrentGame();
        var messages = saveGameContainer.Resolve<MessageQueueManager>();
        messages.GameMessages = null;
        messages.LowPriorityGameMessages = null;

        // Order matters: the child's injector is switched off while it can still be resolved;
        // after its removal the same call finds the root's, which is switched on again.
        saveGameContainer.Resolve<SceneLoadInjector>().Enabled = false;
        saveGameContainer.Remove<SceneLoadInjector>();
        saveGameContainer.Resolve<SceneLoadInjector>().Enabled = true;
        SaveGameSteps.RunEach(
            () => saveGameContainer.Resolve<CurrencyManager>().ResignCurrentGame(),
            () => saveGameContainer.TryResolve<PromoCodeRedeemer>()?.ResignCurrentGame()
        );
        // Comes last, because the steps above still resolve services from this container.
        saveGameContainer.Dispose();
    }
}
