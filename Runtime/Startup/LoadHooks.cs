using Lattix.Ads.IncentivizedVideos;
using Lattix.Analytics;
using Lattix.Consent;
using Lattix.DesignConsole;
using Lattix.DesignConsole.Screens.Logging;
using Lattix.GameData;
using Lattix.IDs;
using Lattix.Kelvra.Guilds.Testing;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Serialization;
using Lattix.Util.Content;
using Lattix.Util.Device;
using Lattix.Util.Diagnostics;
using Lattix.Util.Net;
using Lattix.Util.Notifications;
using Lattix.Util.Time;
using Lattix.Util.UI;

namespace Lattix.Startup;

/// <param name="Run">Runs on the main thread before any scene component exists.</param>
/// <param name="Reset">Gives back what lives as long as the process, so that another world can begin in it.</param>
public sealed record LoadHook(Action? Run = null, Action? Reset = null);

/// <summary>The ordered set-up steps that run before the first scene. The owner of the world runs them once.</summary>
public static class LoadHooks
{
    private static readonly LoadHook[] FrameworkHooks =
    [
        new(MobileCurrentRegion.PinCulture),
        new(ThreadingUtil.InitializeMainThread, ThreadingUtil.Reset),
        new(NativePlugin.Initialize, NativePlugin.Reset),
        new(VornickDebug.Initialize, IssueManager.Reset),
        new(Reset: LogCapture.Reset),
        new(MemoryStatsBridge.Init),
        new(Reset: SlowStartupDetection.Reset),
        new(Reset: NotificationCenter.ResetDefaultCenter),
        new(Reset: Skarnel.Reset),
        new(Reset: TimeManager.Reset),
        new(TimeUtil.Initialize, TimeUtil.Reset),
        new(Reset: GameTime.Reset),
        new(Reset: CrashReporter.Reset),
        new(Reset: ApplicationUtils.Reset),
        new(Reset: AudioUtil.Reset),
        new(Reset: AbstractDialog.ResetStyles),
        new(Reset: TestEnvironment.Reset),
        new(Reset: DesignConsoleDisplayer.Reset),
        new(Reset: InitializationScript.Reset),
        new(Reset: DeviceUIDHelperAndroid.Forget),
        new(Reset: PrefabLoader.Reset),
        new(Reset: ConfigurableUIComponent.ResetLoader),
        new(Reset: ReachabilityChecker.Reset),
        new(Reset: TestDevice.Reset),
        new(Reset: VornickIDs.Reset),
        new(Reset: BuildInfo.Reset),
        new(Reset: Item.ForgetResources),
        new(Reset: ReflectionSerialization.Reset),
        new(Reset: AnalyticsManager.Reset),
        new(Reset: LattixAnalyticsEvents.Reset),
        new(Reset: UserFunnelLogger.Reset),
        new(Reset: ATTManager.Reset),
        new(Reset: IncentivizedVideoLoader.Reset),
        new(Reset: GameServices.GameServices.Reset),
        new(Reset: CurrencyTypeExtensions.Reset),
        new(Reset: RewardDataParser.Reset),
        new(Reset: PromoCodeRedeemer.Reset),
        new(Reset: AbstractSaveManager.Reset),
        new(Reset: Metadata.Reset),
        new(Reset: TestGuildAPIService.Reset),
        new(Reset: TestGuildServiceInit.Reset),
    ];

    private static LoadHook[] running = [];

    /// <summary>Runs those that have not run in this world yet.</summary>
    /// <param name="gameHooks">Follow those of the framework.</param>
    public static void Run(params LoadHook[] gameHooks)
    {
        foreach (var hook in FrameworkHooks.Concat(gameHooks).Except(running))
        {
            running = [.. running, hook];
            hook.Run?.Invoke();
        }
    }

    /// <summary>Undoes the steps in reverse order.</summary>
    public static void Reset()
    {
        foreach (var hook in running.Reverse())
            hook.Reset?.Invoke();
        running = [];
    }
}
