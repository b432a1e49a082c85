/*
 * Starts a game through InitializationScript and checks the calls it receives, the version
 * updates, a failed start and the referrer sent to analytics. The nested Game records its calls in
 * a list and hands in an Installer that writes to the same list, so the order of both is visible
 * together. Device and preferences are fields because they have to outlive a single TestWorld: a
 * new world over them counts as the next start of the same installation.
 */
using Engine.Injection;
using Engine.Platform;
using Engine.Preferences;
using Lattix.Analytics;
using Lattix.GameData;
using Lattix.Startup;
using Lattix.Util.Device;
using Tests.Runtime.Analytics;

namespace Tests.Runtime.Startup;

public sealed class InitializationTests : IDisposable
{
    private readonly HeadlessPlatform device = new() { ShippedAssetsPath = Path.Combine(AppContext.BaseDirectory, "Environments", "test") };
    private readonly PreferenceStore preferences = new();

    public void Dispose() => device.Dispose();

    [Fact]
    public void The_game_takes_over_when_everybody_has_his_services()
    {
        using var test = new TestWorld(device, preferences);
        var start = new SceneObject("Start");
        var game = start.AddComponent<Game>();
        var hidden = new SceneObject("hidden", start) { IsActive = false }.AddComponent<Game>();
        start.AddComponent<InitializationScript>();

        // The start runs when the finished object enters the scene, so both games are already in
        // place when the script wakes.
        test.Scene.Add(start);

        // SetupInstaller has to come first, as it supplies the installer whose Install is recorded
        // next. Fresh preferences hold no earlier version, which is reported as 0.0.0.
        Assert.Equal(["SetupInstaller", "Install", "DoInstall", "DoUpdateInitialization 0.0.0", "DoInitialization"], game.Calls);
        // An inactive object is injected like the others but receives no calls.
        Assert.Empty(hidden.Calls);
        Assert.Same(game.Constants, hidden.Constants);
        Assert.Equal(TestLevelType.Simple, TestEnvironment.TestLevel);

        var late = new SceneObject("Late");
        var ignored = late.AddComponent<Game>();
        late.AddComponent<InitializationScript>();
        test.Scene.Add(late);
        // A world is started once: the second script neither calls nor injects its game.
        Assert.Empty(ignored.Calls);
        Assert.Null(ignored.Constants);
    }

    [Fact]
    public void Only_the_first_start_of_a_version_updates()
    {
        Assert.Contains("DoUpdateInitialization 0.0.0", Start());
        Assert.DoesNotContain(Start(), call => call.StartsWith("DoUpdate", StringComparison.Ordinal));
        // The preferences remember 1.0.0 from the starts above, so the new version is treated as
        // an update from there.
        device.AppVersion = "1.1.0";
        Assert.Contains("DoUpdateInitialization 1.0.0", Start());

        List<string> Start()
        {
            using var test = new TestWorld(device, preferences);
            var start = test.Scene.Create("Start");
            var game = start.AddComponent<Game>();
            // The object is already in the scene, so the script would start on being added;
            // switching that off leaves the start to the explicit call.
            var script = start.AddComponent(new InitializationScript { InitializeOnAwake = false });
            Assert.Empty(game.Calls);
            script.Initialize();
            script.Initialize();
            return game.Calls;
        }
    }

    [Fact]
    public void A_start_that_fails_says_so_and_can_be_left()
    {
        using var test = new TestWorld(device, preferences);
        test.ExpectError("no fuel");
        var start = new SceneObject("Start");
        start.AddComponent(new Game { Failure = new InvalidOperationException("no fuel") });
        start.AddComponent<InitializationScript>();

        test.Scene.Add(start);
        test.AdvanceFrames(2);
        // A failure does not end the program by itself; that takes the Quit button and one more
        // frame.
        Assert.False(test.World.IsQuitRequested);
        Assert.True(test.World.Gui.Press("Quit"));
        test.AdvanceFrames(1);

        Assert.True(test.World.IsQuitRequested);
    }

    /// <summary>
    /// A key without '=' counts as having an empty value, a missing key gets its placeholder, and
    /// the last of repeated keys wins. From "utm_source=c=d" just "c" is taken, the text between
    /// the two '='.
    /// </summary>
    [Theory]
    [InlineData("utm_source=store&utm_medium=organic", "store / organic")]
    [InlineData("utm_medium=cpc&gclid=1", "(no source) / cpc")]
    [InlineData("utm_source", " / (no medium)")]
    [InlineData("UTM_SOURCE=a&utm_source=b&utm_source=c=d", "c / (no medium)")]
    [InlineData("", "")]
    public void Referrers_tell_source_and_medium(string referrer, string expected) =>
        Assert.Equal(expected, InitializationScript.GetFormattedReferrerString(referrer));

    /// <summary>
    /// Null means there is nothing to report, so just the user line is written; an empty referrer
    /// is reported as direct, without a full text.
    /// </summary>
    [Theory]
    [InlineData("utm_source=store", "Set Referrer store / (no medium)", "Set Full Referrer utm_source=store")]
    [InlineData("", "Set Referrer (direct) / (none)")]
    [InlineData(null)]
    public void Analytics_learn_what_has_led_to_the_installation(string? referrer, params string[] expected)
    {
        using var test = new TestWorld(device, preferences);
        var analytics = new RecordingAnalytics();
        AnalyticsManager.AnalyticsInstance = analytics;
        NativePlugin.Current = new Store(referrer);

        InitializationScript.SubmitAnalyticsData();

        Assert.Equal(["Test User=", .. expected], analytics.Lines);
    }

    private sealed class Store(string? referrer) : NativePlugin
    {
        public override string? ConsumeAndReturnReferrer() => referrer;
    }

    private sealed class Game : Component
    {
        public List<string> Calls { get; } = [];

        public Exception? Failure { get; init; }

        [InjectedProperty]
        public GameplayConfigurationConstantsManager? Constants { get; set; }

        /// <summary>
        /// This method and the Do methods below override nothing and belong to no interface, so the
        /// start has to find them by name; renaming one would cut it off.
        /// </summary>
        public void SetupInstaller(Container container)
        {
            Calls.Add(nameof(SetupInstaller));
            container.AddInstance<ILattixInstaller>(new Installer(Calls));
        }

        public void DoInstall(Container container) => Calls.Add(nameof(DoInstall));

        public void DoUpdateInitialization(string lastVersion) => Calls.Add($"{nameof(DoUpdateInitialization)} {lastVersion}");

        public void DoInitialization()
        {
            if (Failure is not null)
                throw Failure;

            Calls.Add(nameof(DoInitialization));
        }
    }

    private sealed class Installer(List<string> calls) : LattixInstaller
    {
        public override void Install(Container container)
        {
            base.Install(container);
            calls.Add(nameof(Install));
        }
    }
}
