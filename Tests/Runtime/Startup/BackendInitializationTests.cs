/*
 * Checks how the backend start holds back work until its dependencies are available, keeps an
 * installation's identity over restarts and passes the device id to crash reports. Each test opens
 * a TestWorld, lets Create build a container around a hand-made app, and then calls
 * InitializeBackend. The world has to exist before Create, which changes the platform of
 * World.Current. Callbacks and the nested Reporter write into the done list, and its order is
 * compared.
 */
using Engine.Injection;
using Engine.Platform;
using Engine.Preferences;
using Lattix.IDs;
using Lattix.Startup;
using Lattix.Util.Logging;
using Lattix.Util.Threading;
using Tests.Play.Network;

namespace Tests.Runtime.Startup;

public class BackendInitializationTests
{
    private readonly List<string> done = [];

    [Fact]
    public void Work_waits_until_the_services_can_be_used()
    {
        using var test = new TestWorld();
        test.ExpectError("Could not resolve all Backend dependencies: Unavailable");
        test.ExpectError("no such luck");
        test.ExpectError("Attempted to initialize Backend multiple times!");
        var app = new BackendApp { DependencyStatus = BackendDependencyStatus.Unavailable };
        var backend = Create(app);
        // Throws on purpose and stands before the good callback, so "first" in the final list
        // proves that a failing callback does not stop those behind it.
        backend.RunOnBackendInitialized(() => throw new InvalidOperationException("no such luck"));
        backend.RunOnBackendInitialized(() => done.Add("first"));

        backend.InitializeBackend();
        Assert.Empty(done);

        app.DependencyStatus = BackendDependencyStatus.Available;
        backend.InitializeBackend();
        // Comes after a success, so it just logs the third expected error; "first" stays in the
        // list once because queued work is not run again.
        backend.InitializeBackend();
        backend.RunOnBackendInitialized(() => done.Add("at once"));

        Assert.Equal(["first", "at once"], done);
        backend.SetAnalyticsConsent(true);
        backend.SetAnalyticsCollectionEnabled(false);
        Assert.Equal((true, false), (app.StoresAnalytics, app.CollectsAnalytics));
    }

    [Fact]
    public void An_installation_keeps_its_id()
    {
        var preferences = new PreferenceStore();
        var first = Start();

        Assert.True(first is { ID.Length: > 0, Token.Length: > 0 });
        Assert.Equal(first, Start());

        (string? ID, string? Token) Start()
        {
            // A new world over the same preference store acts as a restart of the same
            // installation.
            using var test = new TestWorld(preferences: preferences);
            var backend = Create(new BackendApp());
            backend.InitializeBackend();
            return (backend.InstallationID, backend.InstallationToken);
        }
    }

    [Fact]
    public void Crash_reports_carry_the_device_as_soon_as_it_is_known()
    {
        using var test = new TestWorld();
        var reporter = new Reporter(done);
        CrashReporter.Implementation = reporter;
        var ids = new VornickIDsDataSource(new TestEnvironmentInstance("", 'P'), ThreadingUtil.Instance);
        Create(new BackendApp(), ids).InitializeBackend();
        // Initialization alone reports no user, since ids has no device id yet; setting it below
        // triggers the report.
        Assert.Empty(done);

        ids[VornickIDType.VornickDeviceID] = "device 7";

        Assert.Equal(["device 7"], done);
    }

    private static BackendInitialization Create(IBackendApp app, IVornickIDsDataSource? ids = null)
    {
        ((HeadlessPlatform)World.Current.Platform).ShippedAssetsPath = TestNetwork.SettingsFolder;
        var container = new Container();
        new LattixInstaller().Install(container);
        container.AddInstance(app);
        // Added after Install, so the given source is used in place of the one the installer
        // registers.
        if (ids is not null)
            container.AddInstance(ids);
        return (BackendInitialization)container.Resolve<IBackendInitialization>();
    }

    private sealed class Reporter(List<string> users) : ICrashReporterImpl
    {
        public void Log(string? message) { }

        public void LogException(Exception exception) { }

        public void SetCustomKey(string key, string value) { }

        public void SetUserId(string identifier) => users.Add(identifier);
    }
}
