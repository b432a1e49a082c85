/*
 * Makes its choice on the first frame update, not on entry: it refreshes the garage stats and then
 * asks the startup route. Normally the main menu follows; otherwise the first licence event is
 * prepared before its race is loaded. An exception on the way is logged and leads to the error
 * scene.
 */
using PDLX.Analytics;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.Startup;

namespace PDLX.StateMachine.Game;

/// <summary>Decides whether play begins in the main menu or in the first licence race.</summary>
public sealed class GameSetupState(StartupRouteService route, LoadRaceState loadRace, GarageController garage) : BaseState
{
    public override void Enter()
    {
        base.Enter();
        DebugLog("game setting up...");
    }

    public override void Update()
    {
        try
        {
            Begin();
        }
        catch (Exception failure)
        {
            Log.Ex(failure, logToCrashReport: true);
            StateMachine.TransitionTo<ErrorSceneState>();
        }
    }

    private void Begin()
    {
        garage.UpdateStatsForDisplay();
        if (!route.ShouldLoadFirstLicenseEvent())
        {
            StateMachine.TransitionTo<LoadMainMenuState>();
            return;
        }

        var first = route.PrepareFirstLicenseEvent();
        // Subscribed before the transition, so the handler is in place however soon the load ends.
        loadRace.EndLoad += ReportLaunch;
        StateMachine.TransitionTo<LoadRaceState>();

        void ReportLaunch(object? sender, AbstractRaceEvent? loaded)
        {
            // Removed on its first call, so later races loaded by the same state are not reported
            // as launches.
            loadRace.EndLoad -= ReportLaunch;
            AnalyticsStartupEvents.LaunchedIntoFirstRace(first.ID);
        }
    }
}
