/*
 * Fills the container of a save game, and starts and stops what is in it. AppInstaller calls Add
 * when the container is made, BecomeCurrentGame when the save game takes over and
 * ResignCurrentGame when it gives way. Add only registers, while the other two hand
 * SaveGameSteps.RunEach a list of lambdas, so a service is not resolved before its own step runs.
 * A service that is to start or stop with the save game needs a registration through Add and a
 * place in these lists.
 */
using Engine.Injection;
using Lattix.Startup;
using PDLX.Crates.Slots;
using PDLX.Currencies;
using PDLX.DesignConsole;
using PDLX.FlyingCoins;
using PDLX.Gameplay;
using PDLX.Ladder;
using PDLX.Menu;
using PDLX.Menu.Garage;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Sponsorships;
using PDLX.Menu.Home;
using PDLX.Menu.Loading;
using PDLX.Menu.Shop;
using PDLX.Missions;
using PDLX.Notifications;
using PDLX.PreRegistration;
using PDLX.RaceEvents;
using PDLX.Rewards;
using PDLX.SaveData;
using PDLX.StateMachine;
using PDLX.StateMachine.App;
using PDLX.StateMachine.Game;
using PDLX.Teams;
using PDLX.Tips;

namespace PDLX.Startup;

/// <summary>The services that exist once per save game, and the order in which they start and stop.</summary>
internal static class SaveGameServices
{
    public static void Add(Container container)
    {
        SaveServices.AddPerSave(container);
        PlayerServices.AddPerSave(container);
        GarageServices.AddPerSave(container);
        RaceEventServices.AddPerSave(container);
        CareerServices.AddPerSave(container);
        RaceServices.AddPerSave(container);
        // Registers the per-save state machines together with the states that their constructors
        // take. It leaves out a state type that is already registered, so a state that a module
        // above has registered keeps that registration.
        FlowServices.AddPerSave(container);
        RewardServices.AddPerSave(container);
        MenuServices.AddPerSave(container);
        ShopServices.AddPerSave(container);
        // The team services start and stop through static methods of TeamServices, which take the
        // whole container, so the lists below hold a single step for them.
        TeamServices.AddPerSave(container);
        EngagementServices.AddPerSave(container);
        CheatServices.AddPerSave(container);
    }

    /// <summary>The order matters: a service subscribes here before a later one raises its first events.</summary>
    public static void BecomeCurrentGame(Container container) =>
        SaveGameSteps.RunEach(
            () => container.Resolve<FutureDates>().PullBack(),
            // Formulas read the player's level and heat, which these two publish when they are constructed.
            () => container.Resolve<PlayerManager>(),
            () => container.Resolve<HeatManager>(),
            () => container.Resolve<GameDataManager>().BecomeCurrentGame(),
            () => container.Resolve<ZapManager>().BecomeCurrentGame(),
            () => container.Resolve<PlayerManager>().BecomeCurrentGame(),
            () => container.Resolve<MissionsController>().BecomeCurrentGame(),
            () => container.Resolve<MissionsModel>().BecomeCurrentGame(),
            () => container.Resolve<PassiveRepairModel>().BecomeCurrentGame(),
            () => container.Resolve<DurabilityController>().BecomeCurrentGame(),
            () => container.Resolve<HeatManager>().BecomeCurrentGame(),
            () => container.Resolve<LadderService>().BecomeCurrentGame(),
            () => container.Resolve<SponsorshipController>().BecomeCurrentGame(),
            () => container.Resolve<CrateSlotModel>().BecomeCurrentGame(),
            () => container.Resolve<MultiplayerDataManager>().BecomeCurrentGame(),
            () => TeamServices.BecomeCurrentGame(container),
            // A car whose race was interrupted wears by its stats.
            () => container.Resolve<GarageController>().UpdateStats(),
            () => container.Resolve<RacePerformanceTracker>().BecomeCurrentGame(),
            () => container.Resolve<RaceResultsManager>().BecomeCurrentGame(),
            () => container.Resolve<GameEventSaveTrigger>().BecomeCurrentGame(),
            () => container.Resolve<AppUpdateManager>().BecomeCurrentGame(),
            () => container.Resolve<DateDataManager>().BecomeCurrentGame(),
            () => container.Resolve<TipMoments>().BecomeCurrentGame(),
            () => container.Resolve<AppPreRegistrationRewardService>().BecomeCurrentGame(),
            () => container.Resolve<ShopPageModel>().BecomeCurrentGame(),
            // It records races from its construction on, and the first race can start before the home page resolves it.
            () => container.Resolve<VehicleHistoryTracker>(),
            // Without its loading screen the game would stay covered, so it does not start.
            () =>
            {
                // These two calls share one step on purpose. If the loading screen manager throws,
                // the assignment after it is not reached and the factory stays as it was: null at
                // first, and null again after each ResignCurrentGame that reached its step.
                // GameRunningState.Enter then finds no factory, logs the failure and goes to
                // ErrorSceneState.
                container.Resolve<SceneLoadLoadingScreenManager>().BecomeCurrentGame();
                // GameRunningState belongs to the app-wide machine and outlives the save game, so
                // it cannot take the per-save GameStateMachine in its constructor. The factory
                // bridges the two lifetimes: it comes from this save game's container, and
                // GameRunningState invokes it only when it is entered, which may be well after
                // this step.
                container.Resolve<GameRunningState>().GameStateMachineFactory = container.Resolve<Func<GameStateMachine>>();
            },
            () => container.Resolve<MobileLocalNotificationsResourceProvider>().BecomeCurrentGame()
        );

    /// <summary>
    /// The stop order is a list of its own and not the start order reversed. For example,
    /// ZapManager starts just before PlayerManager, but PlayerManager stops fourth and ZapManager
    /// eleventh. Place a new step by what the other services still need at that point. Clearing the
    /// factory does not end a game machine that is already running, since GameRunningState holds it
    /// until its Exit; it only keeps the state from beginning another with the services of the old
    /// save game.
    /// </summary>
    public static void ResignCurrentGame(Container container) =>
        SaveGameSteps.RunEach(
            () => container.Resolve<GameEventSaveTrigger>().ResignCurrentGame(),
            () => container.Resolve<DateDataManager>().ResignCurrentGame(),
            () => container.Resolve<GameDataManager>().ResignCurrentGame(),
            () => container.Resolve<PlayerManager>().ResignCurrentGame(),
            () => container.Resolve<MissionsModel>().ResignCurrentGame(),
            () => container.Resolve<SponsorshipController>().ResignCurrentGame(),
            () => container.Resolve<DurabilityController>().ResignCurrentGame(),
            () => container.Resolve<HeatManager>().ResignCurrentGame(),
            () => TeamServices.ResignCurrentGame(container),
            () => container.Resolve<RacePerformanceTracker>().ResignCurrentGame(),
            () => container.Resolve<ZapManager>().ResignCurrentGame(),
            () => container.Resolve<CrateSlotModel>().ResignCurrentGame(),
            () => container.Resolve<FlyingCoinService>().ResignCurrentGame(),
            () => container.Resolve<AppUpdateManager>().ResignCurrentGame(),
            () => container.Resolve<SceneLoadLoadingScreenManager>().ResignCurrentGame(),
            () => container.Resolve<GameRunningState>().GameStateMachineFactory = null,
            () => container.Resolve<AppPreRegistrationRewardService>().ResignCurrentGame(),
            () => container.Resolve<ShopPageModel>().ResignCurrentGame(),
            () => container.Resolve<MobileLocalNotificationsResourceProvider>().ResignCurrentGame()
        );
}
