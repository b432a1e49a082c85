/*
 * Checks when the update manager asks for feedback and when it forces an update. Launch builds a
 * new manager over the same configuration and constants, which stands for starting the app again
 * at a given version. Whatever one launch must remember for the next therefore has to live outside
 * the manager object.
 */
using Engine.Json;
using Lattix.GameData;
using Lattix.Util.Net.Services.Update;
using Lattix.Util.Time;
using Lattix.Util.Updates;
using static Lattix.Util.Updates.UpdateManager;

namespace Tests.Runtime.Util.Updates;

public sealed class UpdateManagerTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly GameplayConfigurationConstantsManager constants = new();
    private readonly LattixConfiguration configuration = new()
    {
        UpdateManager = new()
        {
            Feedback = new() { MinDelay = 600, MaxDelay = 600 },
            ShowFeedbackPrompt = new() { ForAppVersion = "1.1.0" },
        },
    };

    public void Dispose() => test.Dispose();

    [Theory]
    [InlineData("1.0.0", true)]
    [InlineData("1.1.0", false)]
    public void Feedback_is_asked_once_of_players_who_have_updated_and_played_a_while(string installedVersion, bool isAsked)
    {
        Assert.True(Launch(installedVersion).IsFirstAppLaunch);
        // Play time from before the update must not count towards the delay. Only the 602,000
        // added after the second launch does, which passes 600 when taken as thousandths. A player
        // who first installed 1.1.0 has not updated and is not asked.
        TimeUtil.AddToTotalPastSessionTime(5_000_000);
        var updates = Launch("1.1.0");
        Assert.Equal(UpdatePromptType.None, updates.GetPromptToShow(true));

        TimeUtil.AddToTotalPastSessionTime(602_000);
        Assert.Equal(isAsked ? UpdatePromptType.Feedback : UpdatePromptType.None, updates.GetPromptToShow(true));

        updates.PromptShown(UpdatePromptType.Feedback, UpdatePromptResult.Dismiss, isForced: false);
        Assert.Equal(UpdatePromptType.None, Launch("1.1.0").GetPromptToShow(true));
    }

    [Theory]
    [InlineData("1.0.0", UpdatePromptType.Update)]
    [InlineData("1.2.0", UpdatePromptType.None)]
    public void Only_older_versions_are_forced_to_update(string version, UpdatePromptType expected)
    {
        configuration.UpdateManager!.ForceUpdate = new() { ToAppVersion = "1.2.0" };
        // The key spells the version with underscores, so Version_1_2_0 declares 1.2.0.
        configuration.UpdateManager.SetVersionsFromConfiguration(
            new() { ["UpdateManager"] = new JsonMap { ["Version_1_2_0"] = new JsonMap() } }
        );
        var updates = Launch(version);

        Assert.Equal((expected, expected == UpdatePromptType.Update), (updates.GetPromptToShow(true), updates.IsForcedUpdate(true)));
    }

    private UpdateManager Launch(string version)
    {
        // Set before the manager is built, so that it starts under this version.
        test.Device.AppVersion = version;
        return new UpdateManager(
            configuration,
            constants,
            new Lazy<IUpdateManagerSource>(new LattixConfigurationUpdateManagerSource(configuration))
        );
    }
}
