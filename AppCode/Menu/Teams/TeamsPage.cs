/*
 * Decides which of three views is visible, and gives them one way to run service calls. Start
 * shows the current state and then subscribes OnTeamChanged to the guild service's events, so each
 * of them chooses the view anew. Actions go through AwaitTaskWithLoadingIndicator, which turns
 * exceptions into alerts by way of ReportFailure. The three displays are set after construction
 * and have to be there before Start.
 */
using Engine.Injection;
using Engine.Text;
using Lattix.DependencyInjection;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.MessageQueue;
using Lattix.Util.Http;

namespace PDLX.Menu.Teams;

/// <summary>Shows the team list, the pending request or the player's team, and runs the actions of all three.</summary>
public sealed class TeamsPage : Component, IInjectOnLoad
{
    /// <summary>
    /// Counts actions that overlap: with two running, the first to end leaves 1, and the indicator
    /// stays until the second brings it to 0.
    /// </summary>
    private int runningActions;

    public required ServiceNotice TeamsInitializingIndicator { get; init; }

    public required SceneObject LoadingIndicator { get; init; }

    public SceneObject TeamListDisplay { get; set; } = null!;

    public TeamView CurrentTeamDisplay { get; set; } = null!;

    public PendingTeamView PendingTeamDisplay { get; set; } = null!;

    [InjectedProperty]
    private IGuildService GuildService { get; set; } = null!;

    [InjectedProperty]
    private MessageQueueManager MessageQueueManager { get; set; } = null!;

    /// <summary>Runs a team action behind the busy indicator, and shows its failure as an alert.</summary>
    public void AwaitTaskWithLoadingIndicator(Func<Task> task, Action? onFinally = null) =>
        AsyncUtil.FireAndForget(RunAsync(task, onFinally));

    public void ReportFailure(Exception failure)
    {
        // Failures of the HTTP client are logged by message alone. Others are logged as
        // exceptions, and of those just the guild API's own are marked for the crash report.
        if (failure is VornickHttpClientException)
            Log.E(failure.Message);
        else
            Log.Ex(failure, logToCrashReport: failure is CohortisGuildAPIException);
        // Escaped so that the alert does not read tags in the failure's text.
        MessageQueueManager.GameMessages.QueueAlert(Markup.Escape(failure.Message));
    }

    /// <summary>Chooses the view and fills it.</summary>
    public void OnTeamChanged()
    {
        var isReady =
            GuildService is
            {
                SessionMaintenanceState: SessionMaintenanceState.NotInMaintenance,
                ServiceState: GuildStatus.Cohortis,
                GuildServiceInit.CanAuthenticate: true,
            };
        // A pending request takes precedence over a current team, and a service that is not ready
        // hides both.
        var pending = isReady ? GuildService.GuildInstanceManager.PendingGuild : null;
        var current = isReady && pending is null ? GuildService.GuildInstanceManager.CurrentGuild : null;

        TeamsInitializingIndicator.SceneObject.IsActive = !isReady;
        TeamsInitializingIndicator.Refresh();
        // The list stays active while the service is not ready, because the notice lies inside it.
        TeamListDisplay.IsActive = pending is null && current is null;
        PendingTeamDisplay.SceneObject.IsActive = pending is not null;
        CurrentTeamDisplay.SceneObject.IsActive = current is not null;
        if (pending is not null)
            PendingTeamDisplay.Initialize(pending);
        if (current is null)
            CurrentTeamDisplay.Clear();
        else
            CurrentTeamDisplay.Initialize(current);
    }

    public void OnTeamFailedToLoad(Exception exception) => ReportFailure(exception);

    protected override void Start()
    {
        OnTeamChanged();
        GuildService.GuildInstanceManager.GuildChanged += OnTeamChanged;
        GuildService.GuildInstanceManager.CurrentGuildLoaded += OnTeamChanged;
        GuildService.SessionMaintenanceStateChanged += OnTeamChanged;
        GuildService.ServiceComponentsInitialized += OnTeamChanged;
        GuildService.AuthenticationFailure += OnTeamFailedToLoad;
    }

    protected override void OnDestroyed()
    {
        // Mirrors Start: the service would otherwise keep calling the destroyed page.
        GuildService.GuildInstanceManager.GuildChanged -= OnTeamChanged;
        GuildService.GuildInstanceManager.CurrentGuildLoaded -= OnTeamChanged;
        GuildService.SessionMaintenanceStateChanged -= OnTeamChanged;
        GuildService.ServiceComponentsInitialized -= OnTeamChanged;
        GuildService.AuthenticationFailure -= OnTeamFailedToLoad;
    }

    private async Task RunAsync(Func<Task> task, Action? onFinally)
    {
        runningActions++;
        LoadingIndicator.IsActive = true;
        try
        {
            await task();
        }
        catch (Exception failure)
        {
            ReportFailure(failure);
        }

        if (--runningActions == 0 && this.IsAlive())
            LoadingIndicator.IsActive = false;
        // Runs after a failure too, since the catch above ends the exception there.
        onFinally?.Invoke();
    }
}
