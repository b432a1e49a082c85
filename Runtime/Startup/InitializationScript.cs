/*
 * Runs the start of the game in a fixed order: register services, inject them into the components
 * of this object, start the framework, handle a version change, then send the last message.
 * OnCreated begins it and hands a failure to StartupFailure; with InitializeOnAwake false, other
 * code calls Initialize and gets the exceptions itself. The injected properties are null until
 * Initialize has injected this component, so InitializeLattix relies on that step. A flag kept by
 * the world, not by the component, blocks a second start.
 */
using Engine.Injection;
using Lattix.Analytics;
using Lattix.Consent;
using Lattix.DesignConsole;
using Lattix.DesignConsole.Screens.Logging;
using Lattix.GameData;
using Lattix.IDs;
using Lattix.MessageQueue;
using Lattix.PushNotifications;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Util.Device;
using Lattix.Util.Diagnostics;
using Lattix.Util.Files;
using Lattix.Util.Net;
using Lattix.Util.Time;

namespace Lattix.Startup;

/// <summary>
/// Starts the framework, once in a world, and hands over to the game. It talks to the components of its own object through
/// named messages: "SetupInstaller" and "DoInstall" with the container, "DoUpdateInitialization" with the version that ran
/// last, and "DoInitialization" at the end.
/// </summary>
[SuppressMessage("Design", "CA1001", Justification = "The root container outlives this component.")]
public sealed class InitializationScript : Component
{
    private const string LastVersionPreference = "LastInitializedVersion";
    private const string NoVersion = "0.0.0";

    private static readonly TimeSpan CacheExpirationTime = TimeSpan.FromDays(30);

    /// <summary>The services of the whole process. They are disposed when the world ends.</summary>
    public Container RootContainer { get; } = new();

    /// <summary>When false, start-up waits for a call of <see cref="Initialize"/>.</summary>
    public bool InitializeOnAwake { get; set; } = true;

    [InjectedProperty]
    [NotSerialized]
    public GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    [InjectedProperty]
    [NotSerialized]
    public IVornickIDsDataSource VornickIDsDataSource { get; set; } = null!;

    [InjectedProperty]
    [NotSerialized]
    public IEnumerable<IVornickIDFetcherModule> IDFetchers { get; set; } = null!;

    [InjectedProperty]
    [NotSerialized]
    public Lazy<IAnalytics> Analytics { get; set; } = null!;

    [InjectedProperty]
    [NotSerialized]
    public IConsentManager ConsentManager { get; set; } = null!;

    [InjectedProperty]
    [NotSerialized]
    public DesignConsoleToggler DesignConsoleToggler { get; set; } = null!;

    [InjectedProperty]
    [NotSerialized]
    public PushManager PushManager { get; set; } = null!;

    [InjectedProperty]
    [NotSerialized]
    public MessageQueueManager Messages { get; set; } = null!;

    /// <summary>Only the first call in a world does anything. A step that fails ends the start.</summary>
    public void Initialize()
    {
        var state = World.State<State>();
        if (state.IsInitialized)
            return;

        // Set before the steps, so a start that failed halfway is not begun again in this world,
        // and a nested call returns at once.
        state.IsInitialized = true;
        // The object owns the root container and disposes it when destroyed, so a scene load must
        // not take it away.
        World.Scenes.KeepAcrossLoads(SceneObject);
        IssueManager.Instance.Initialize();
        Install();
        // Inactive components are injected too, and this component is among them. The array is a
        // snapshot, so components added during injection do not disturb the loop.
        foreach (var component in SceneObject.GetComponentsInChildren<Component>(includeInactive: true).ToArray())
            RootContainer.Inject(component);
        InitializeLattix();
        InitializeForUpdate();
        SceneObject.SendMessage("DoInitialization");
    }

    /// <summary>Reports whether this is a test device and, once, the install referrer.</summary>
    public static void SubmitAnalyticsData()
    {
        LattixAnalyticsEvents.SetTestUser(TestDevice.IsTestDevice());
        // Null means there is nothing to report. An empty referrer is sent as "(direct) / (none)";
        // other text is formatted first. The raw text goes along in both cases.
        if (NativePlugin.Current.ConsumeAndReturnReferrer() is { } referrer)
            LattixAnalyticsEvents.SetReferrer(referrer.Length > 0 ? GetFormattedReferrerString(referrer) : "(direct) / (none)", referrer);
    }

    /// <summary>"source / medium" of the campaign that led to the installation.</summary>
    /// <param name="referrer">A query such as "utm_source=store&amp;utm_medium=organic".</param>
    public static string GetFormattedReferrerString(string? referrer)
    {
        if (string.IsNullOrEmpty(referrer))
            return "";

        // These stay when the key is missing: "utm_source=store" gives "store / (no medium)".
        var (source, medium) = ("(no source)", "(no medium)");
        foreach (var piece in referrer.Split('&'))
        {
            var parts = piece.Split('=');
            // A piece without "=" has an empty value, and a repeated key keeps its last one:
            // "utm_source=a&utm_source=b" gives "b / (no medium)".
            var value = parts.ElementAtOrDefault(1) ?? "";
            if (parts[0] == "utm_source")
                source = value;
            else if (parts[0] == "utm_medium")
                medium = value;
        }

        return $"{source} / {medium}";
    }

    protected override void OnCreated()
    {
        if (!InitializeOnAwake)
            return;

        try
        {
            Initialize();
        }
        catch (Exception failure)
        {
            Log.Ex(failure, logToCrashReport: true);
            StartupFailure.Show(failure);
        }
    }

    protected override void OnDestroyed() => RootContainer.Dispose();

    private void Install()
    {
        // The framework's installer goes in first as the default. Components can replace it on
        // "SetupInstaller", since a later registration wins, and must do so before it is resolved
        // below. "DoInstall" then lets them add or replace services.
        RootContainer.AddShared<ILattixInstaller, LattixInstaller>();
        SceneObject.SendMessage("SetupInstaller", RootContainer);
        RootContainer.Resolve<ILattixInstaller>().Install(RootContainer);
        SceneObject.SendMessage("DoInstall", RootContainer);
    }

    private void InitializeLattix()
    {
        GameTime.RegisterGameplayConfigurationConstantsManager(ConstantsManager);
        ApplicationUtils.RegisterGameplayConfigurationConstantsManager(ConstantsManager);
        CrashReporter.Initialize();
        LogCapture.InitializeReadingLogs();
        SlowStartupDetection.LogSlowStartupStatus("CrashReport Reporter initialized");

        _ = Skarnel.Instance;
        SlowStartupDetection.LogSlowStartupStatus("Framework classes initialized");

        Metadata.RecordDevice();
        TestEnvironment.Initialize(DesignConsoleToggler);
        AudioUtil.Initialize();
        SlowStartupDetection.LogSlowStartupStatus("AudioUtil initialized");

        World.Scenes.Persistent.Create("Sleep watch").AddComponent<SleepWatch>();
        EngineWebRequestCache.ClearCache();
        ReachabilityChecker.Instance.CheckNow(null);
        InventoryManager.Initialize();
        SlowStartupDetection.LogSlowStartupStatus("InventoryManager initialized");
        CurrencyManager.Initialize();
        SlowStartupDetection.LogSlowStartupStatus("CurrencyManager initialized");

        World.Content.Downloads.Cache.RemoveUnused(CacheExpirationTime);
        NativePlugin.Current.Messages = Messages;
        ConsentManager.InitializeConsentInformation();
        VornickIDsDataSource.Initialize();
        foreach (var fetcher in IDFetchers)
            fetcher.Initialize();
        PushManager.Initialize();
        // Analytics is asked for only now, after consent, IDs and pushes are set up; Lazy kept
        // injection from needing it earlier.
        AnalyticsManager.AnalyticsInstance = Analytics.Value;
        SubmitAnalyticsData();
    }

    private void InitializeForUpdate()
    {
        // A first run has no stored version and counts as an update from "0.0.0". With "1.2.0"
        // stored and "1.3.0" running, the message carries "1.2.0"; equal versions send nothing.
        // Only equality is tested, so going back to an older version counts too.
        var lastVersion = World.Preferences.GetString(LastVersionPreference, NoVersion);
        if (lastVersion == World.Platform.AppVersion)
            return;

        // Stored before the message, so the message goes out once per version change, even if a
        // receiver throws.
        World.Preferences.Set(LastVersionPreference, World.Platform.AppVersion);
        World.Preferences.Save();
        SceneObject.SendMessage("DoUpdateInitialization", lastVersion);
    }

    /// <summary>
    /// The world keeps one of these, so a new world starts with the flag false.
    /// </summary>
    private sealed class State
    {
        public bool IsInitialized { get; set; }
    }
}
