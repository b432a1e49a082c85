using System.Globalization;
using Lattix.Consent;
using Lattix.DesignConsole.Screens.Accounts;
using Lattix.GameData;
using Lattix.IDs;
using Lattix.Saving;
using Lattix.Startup;
using Lattix.Util.Device;
using Lattix.Util.LocalNotifications;
using Lattix.Util.Net.Services.Authentication;
using Lattix.Util.Ratings;

namespace Tests.Play.DesignConsole.Diagnostics;

public sealed class ServiceScreenTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The region decides the status: "Disabled" ends in Required and offers the privacy form,
    /// "NotEEA" ends in NotRequired and must not offer it.
    /// </summary>
    [Theory]
    [InlineData("Disabled", "Required")]
    [InlineData("NotEEA", "NotRequired")]
    public void Consent_is_asked_anew_for_the_chosen_region(string geography, string status)
    {
        var platform = game.Resolve<LocalConsentPlatform>();
        var console = game.OpenConsole("Consent", "Reset Consent Data (Dev Only)", geography);
        // A failure comes first, so that the later "(No Error)" proves that a successful update
        // clears the old message.
        platform.Failure = new ConsentError(1, "No network");
        Assert.Equal("No network", console.Press("Update Consent Data").Read("Last Error:"));

        platform.Failure = null;
        console.Press("Update Consent Data");

        Assert.Equal((status, "(No Error)"), (console.Read("Consent Status:"), console.Read("Last Error:")));
        Assert.Equal(status == "Required", console.Buttons.Contains("Show Privacy Form"));
    }

    /// <summary>
    /// Both buttons schedule under the ID "TestPlus30sec", so the second notification takes the
    /// place of the first. Sent through the service, it is withdrawn while the game runs on; sent
    /// through the raw API, it stays pending.
    /// </summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void A_test_notification_replaces_its_twin_and_only_the_service_withdraws_it(bool isRaw, int leftAtTheEnd)
    {
        var service = game.Resolve<LocalNotificationService>();
        var console = game.OpenConsole("Other", "Cancel all local notifications");
        if (isRaw)
            console.Press("Use Raw API");

        console.Press("Send test notification (30sec)", "Send test notification (60sec)");
        Assert.Equal("Test notification body: 60sec", Assert.Single(service.ScheduledLocalNotifications).Body);

        // 4 * 55 frames of a quarter second make 55 seconds, which ends before the 60 seconds of
        // the remaining notification are over.
        for (var frame = 0; frame < 4 * 55; frame++)
            game.Test.RunFrame(0.25);
        Assert.Equal(leftAtTheEnd, service.ScheduledLocalNotifications.Count(static pending => pending.ID == "TestPlus30sec"));
    }

    [Fact]
    public void The_ratings_rules_follow_their_inputs_and_can_be_overruled()
    {
        var ratings = game.Resolve<RatingsPromptManager>();
        var console = game.OpenConsole("Ratings Prompt", "Later", "Add shown time", "Add 1 day of real time since last response");
        Assert.Equal(RatingsPromptManager.ResponseLater, ratings.LastResponse);
        // The added day must move the recorded time back by one day. The tolerance of 0.001 days
        // is about 86 seconds, room for the time the game itself has run.
        Assert.Equal(1.0, (game.Test.Clock.GetUtcNow() - Assert.Single(ratings.GetLastShownTimes())).TotalDays, 0.001);

        // The count is reset first, so that the one showing awaited below is the forced one. The
        // prompt is also disabled remotely, which forcing has to override.
        console.Press("Reset Ratings Prompt display count", "Temporarily force disabled remotely");
        Assert.Equal(0f, console.ValueOf("Last Response"));
        console.Press("Force Show Ratings Prompt");

        game.Test.AdvanceUntil(() => ratings.TotalTimesShown == 1, "the prompt");
        // The console has to close itself, as nothing here closes it.
        Assert.False(console.IsOpen);
    }

    [Fact]
    public void The_socket_is_closed_and_opened()
    {
        // The connection changes over several frames, so both states are awaited rather than
        // checked right after the press.
        var console = game.OpenConsole("Lumisk", "Disconnect");
        game.Test.AdvanceUntil(() => console.Shows("state: NotConnected"), "the end of the connection");

        console.Press("Connect");

        game.Test.AdvanceUntil(() => console.Shows("state: Connected"), "the connection");
    }

    [Fact]
    public void A_forced_crash_can_be_cancelled_from_a_later_visit()
    {
        var plugin = new HarmlessPlugin();
        // Set before the crash is triggered, so that the call ends in a recording instead of
        // ending the test process.
        NativePlugin.Current = plugin;
        // The console is closed while the one-second delay is running, so the pending crash has to
        // outlive the visit that started it.
        game.OpenConsole("Backend", "CrashReport").Type("Engine Crash Delay (seconds)", "1").Press("Trigger Engine Crash").Close();

        var console = game.OpenConsole("Backend", "CrashReport", "Cancel Engine Crash Crash");
        // Half a second longer than the delay, so a crash that was not cancelled would have been
        // recorded by now.
        game.Test.Advance(1.5);
        Assert.Null(plugin.Crash);

        // Triggering again after the cancellation shows that the cancelled crash does not block a
        // new one, and that the chosen category reaches the plugin.
        console.Press("Abort", "Trigger Engine Crash");
        game.Test.AdvanceUntil(() => plugin.Crash == ForcedCrashCategory.Abort, "the crash");
    }

    [Fact]
    public void A_bad_pattern_is_reported_and_a_fetch_clears_the_search()
    {
        // A lone "[" opens a character class that never ends, so it is no valid regular
        // expression.
        var console = game.OpenConsole("Backend", "Remote Config").Type("Search (Regex)", "[");
        Assert.True(console.Shows("Filter error: "));

        console.Press("Refresh");

        game.Test.AdvanceUntil(() => console.Shows("Dictionary View:"), "the fetch");
        // The bad pattern has to go with the fetch, or the fresh values would still be hidden
        // behind its error.
        Assert.Equal("", console.Read("Search (Regex)"));
    }

    [Fact]
    public void The_installation_token_is_copied_but_not_shown()
    {
        var token = game.Resolve<IBackendInitialization>().InstallationToken!;

        var console = game.OpenConsole("Backend", "Copy Backend Installation Token to clipboard");

        Assert.Equal(token, game.Device.Clipboard);
        Assert.False(console.Shows(token));
    }

    [Theory]
    [InlineData("Buy", "success")]
    [InlineData("Cancel", "cancelled")]
    public void A_purchase_runs_through_the_store(string answer, string status)
    {
        var item = game.Resolve<IAppConfiguration>().Store.OfType<IAPStoreItem>().First();
        // The console is closed so that the player can answer the store's own dialog, which takes
        // its Press from game.Player.
        game.OpenConsole("In-App Purchases", item.ID, "Purchase").Close();
        game.Test.Advance(1);
        game.Player.Press(answer);
        game.Test.Advance(2);

        // Nothing is pressed after opening, so the console must return to the purchase screen it
        // was left on for the status to be read.
        var console = new ConsoleDriver(game.Test).Open();

        game.Test.AdvanceUntil(() => console.Read("Status: ") == status, "the end of the purchase", timeoutSeconds: 10);
    }

    [Fact]
    public void A_fake_identity_is_added_to_the_save()
    {
        game.OpenConsole().Push(new DesignConsoleIdentityProviderScreen()).Press("Add fake identity to save game");

        Assert.Contains(game.Resolve<ISaveGameBase>().Identity.Identities.Values, static identity => identity.ID == "DesignConsoleFakeID");
    }

    [Fact]
    public void A_provider_is_unlinked_once_and_signing_out_quits()
    {
        // Without a linked e-mail account there would be no provider to remove.
        game.LinkEmail();
        var console = game.OpenConsole("Backend", "Remove provider (CAUTION!)", "Confirm");
        game.Test.AdvanceUntil(() => console.Shows("Done"), "the unlinking", timeoutSeconds: 5);
        // The second confirmation finds the provider already gone and must be refused, not
        // reported as done again.
        console.Press("Confirm");
        game.Test.AdvanceUntil(() => console.Shows("Error. "), "the refusal", timeoutSeconds: 5);
        Assert.DoesNotContain("Remove provider (CAUTION!)", console.Press("Back").Buttons);
        var user = game.Resolve<IBackendAuth>().CurrentUser!.UserId;

        console.Press("Sign out and quit");

        Assert.True(game.Test.World.IsQuitRequested);
        // The user may be absent or a new one after signing out, but not the one read before.
        Assert.NotEqual(user, game.Resolve<IBackendAuth>().CurrentUser?.UserId);
    }

    [Fact]
    public void The_opt_out_list_can_name_this_device()
    {
        // The device ID arrives only after some frames, and parsing it while still empty would
        // throw.
        game.Test.AdvanceUntil(() => VornickIDs.VornickDeviceID != "", "the device's ID");
        game.Resolve<LattixConfiguration>().AttributionOptOutUsers =
        [
            12,
            ulong.Parse(VornickIDs.VornickDeviceID, CultureInfo.InvariantCulture),
        ];

        var console = game.OpenConsole("AttributionOptOutCheckScreen");

        // Both IDs are listed in their given order, and only the device's own is marked as a
        // match.
        Assert.Equal($"12\n{VornickIDs.VornickDeviceID}: match\n", console.Read("Opted Out Ids: "));
    }

    /// <summary>
    /// Keeps the requested category instead of crashing. Crash stays null until a request arrives,
    /// which is how the test sees that a cancelled one never did.
    /// </summary>
    private sealed class HarmlessPlugin : NativePlugin
    {
        public ForcedCrashCategory? Crash { get; private set; }

        public override void ForceCrash(ForcedCrashCategory category) => Crash = category;
    }
}
