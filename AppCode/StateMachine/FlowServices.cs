using Engine.Injection;
using PDLX.Analytics;
using PDLX.ContentCatalogLoading;
using PDLX.Menu.Home;
using PDLX.Menu.Loading;
using PDLX.Menu.Navigation;
using PDLX.Services;
using PDLX.Startup;
using PDLX.StateMachine.App;
using PDLX.StateMachine.Game;
using PDLX.StateMachine.GaragePage;
using PDLX.StateMachine.MainMenu;
using PDLX.StateMachine.Race;

namespace PDLX.StateMachine;

/// <summary>The state machines, and what they need to get from the launch to the menu and into a race.</summary>
public static class FlowServices
{
    public static void Add(Container container)
    {
        container.AddShared<CatalogLoadService>();
        container.AddShared<RemoteAssetDownloadService>();
        container.AddShared<SceneLoadService>();
        container.AddShared<AnalyticsPerformanceSampling>();
        RegisterStateMachine<AppStateMachine>(container);
    }

    public static void AddPerSave(Container container)
    {
        container.AddShared<MainMenuNavigationController>();
        container.AddShared<LowMemoryWarning>();
        container.AddShared<AppUpdateManager>();
        container.AddShared<StartupRouteService>();
        container.AddShared<RaceSetupFailure>();
        container.AddShared<SceneLoadLoadingScreenManager>();
        RegisterStateMachine<GameStateMachine>(container);
        RegisterStateMachine<MainMenuStateMachine>(container);
        RegisterStateMachine<GaragePageStateMachine>(container);
        RegisterStateMachine<RaceStateMachine>(container);
    }

    /// <summary>Registers a machine and the states that its constructor takes. It shares the states that an outer machine has registered.</summary>
    public static void RegisterStateMachine<T>(Container container)
        where T : StateMachine
    {
        container.AddShared<T>();
        foreach (var type in typeof(T).GetConstructors()[0].GetParameters().Select(static parameter => parameter.ParameterType))
        {
            if (type.IsAssignableTo(typeof(IState)) && !container.IsRegistered(type))
                container.AddShared(type, type);
        }
    }
}
