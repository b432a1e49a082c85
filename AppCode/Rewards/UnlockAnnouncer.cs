/*
 * Announces unlocks through queued dialogs and progress toasts, and records what has been
 * announced. The three Process methods take pending items one by one, wait for each dialog, and
 * stop once one ends as Destroyed. Started projects and new parts are recorded only after their
 * dialog, so an interrupted one stays pending; a completed project is granted before its dialog.
 * RewardProcessingService calls them in the order started projects, new parts, toasts, completed
 * projects, and its runs can overlap, hence the repeated checks of what is still pending.
 */
using Lattix.Badges;
using Lattix.MessageQueue;
using Lattix.Saving;
using PDLX.Analytics;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Parts;
using PDLX.SaveData;
using PDLX.Services;

namespace PDLX.Rewards;

/// <summary>Tells the player of new parts, and of restoration projects that have started, advanced or been completed.</summary>
public sealed class UnlockAnnouncer(
    CarRestorationModel restoration,
    GameDataManager garage,
    MessageQueueManager messages,
    ToastService toasts,
    IBadgeService badges,
    AppConfiguration configuration,
    EvaluatorVariablesFactory variables,
    IThreadingUtil threading
)
{
    private const string NewCarTitle = "new car unlocked!";

    /// <summary>Presentations can overlap, and must not both announce a project whose dialog is still open.</summary>
    private readonly HashSet<ProjectPart> announcedProjects = [];

    /// <summary>
    /// Raised while the dialog is being created, so before the method that queued it goes on.
    /// </summary>
    public event Action? NewCarUnlockShown;

    public event Action? CarRestorationCompletedShown;

    /// <summary>
    /// Not raised for a dialog that is dismissed because its part has been seen meanwhile.
    /// </summary>
    public event Action? DefaultRewardShown;

    private BadgeLocations Locations => configuration.BadgeLocations;

    public async Task ProcessNewlyStartedRestorationProjectsAsync()
    {
        foreach (var project in restoration.GetNewlyStartedProjects())
        {
            // Asks the model again, as another run may have recorded the project while an earlier
            // dialog of this loop was open. Add must come last: it also enters the project in the
            // set, and one skipped after that would never be removed.
            if (
                project.UnlockedVehicleBody is not { } body
                || !restoration.GetNewlyStartedProjects().Contains(project)
                || !announcedProjects.Add(project)
            )
                continue;

            AnalyticsMainMenuEvents.RestorationProjectStarted(project.ID, body.ID);
            var progress = restoration.GetRestorationEntryViewModel(project);
            var end = await ShowCarAsync(body, $"You've started restoring {body.Name}!", () => NewCarUnlockShown?.Invoke(), progress);
            // Done before the check for Destroyed, so that a later run can announce an interrupted
            // project again.
            announcedProjects.Remove(project);
            if (end == DialogResult.Destroyed)
                return;

            restoration.AddLastKnownStartedProject(project.ID);
            badges.SetChildVisible(Locations.NewCarRestorationProjects, project.ID, true);
        }
    }

    public async Task ProcessNewlyEarnedPartsAsync()
    {
        // The array keeps the loop independent of changes to the unseen parts. The filter is lazy
        // and tests HasSeen only when a part's turn comes, so it skips those that another run has
        // marked during the previous dialog.
        foreach (var instance in garage.GetUnseenParts().ToArray().Where(static part => !part.HasSeen))
        {
            var part = instance.Part;
            AnalyticsMainMenuEvents.PartUnlocked(part.ID);
            var description = VehiclePartStatsCalculator.DescribeAbility(instance, variables.Create());
            var end = await ShowAsync(
                $"You've unlocked {part.Name}!",
                "new part unlocked!",
                dialog => ShowNewPart(dialog, instance, description)
            );
            if (end == DialogResult.Destroyed)
                return;

            // Reached only if the dialog was not destroyed; otherwise this part and those after it
            // stay unseen.
            garage.MarkPartAsSeen(instance);
            badges.SetChildVisible(Locations.NewParts, part.ID, true);
            badges.SetChildVisible(Locations.NewPartInfo, part.ID, true);
        }
    }

    /// <summary>One toast for each project in the reward; its bar advances as the coins land.</summary>
    public void ShowRestorationProgressToasts(RewardData rewards)
    {
        foreach (var entry in rewards.GetInventory().Where(static entry => entry.Amount > 0))
        {
            if (configuration.Inventory.Get(entry.ItemID) is not ProjectPart { UnlockedVehicleBody: { } body } project)
                continue;

            // The reward has already been applied, so the owned count is where the bar ends and
            // its start is counted back. With 7 owned after a gain of 5 it runs from 2 to 7. Max
            // keeps the start at 0 when the entry is larger than the clamped count.
            var end = restoration.PartsOwnedClamped(project);
            toasts.ShowProgressBarToast(
                body.Name ?? "",
                body,
                Math.Max(0, end - entry.Amount),
                end,
                project.QuantityNeeded,
                body.LoadThumbnail
            );
        }
    }

    /// <summary>Grants the cars, too.</summary>
    public async Task ProcessNewlyCompleteRestorationProjectsAsync()
    {
        // Fetches the list anew each round and looks only at its first project. The loop therefore
        // relies on RewardCompletedProject taking that project off the list.
        while (restoration.GetCompletedProjects() is [{ UnlockedVehicleBody: { } body } project, ..])
        {
            // Granting first means that the player has the car even if the menu goes away during
            // the dialog.
            restoration.RewardCompletedProject(project);
            AnalyticsMainMenuEvents.RestorationProjectCompleted(project.ID, body.ID);
            AnalyticsMainMenuEvents.PartUnlocked(body.ID);
            // Keeps ProcessNewlyEarnedPartsAsync from announcing the car again as a new part.
            // First throws if no instance is owned, so this must follow the grant.
            garage.MarkPartAsSeen(garage.GetOwnedInstances(body).First());
            var end = await ShowCarAsync(
                body,
                $"<align=center>{body.Name} is ready to race!\nCheck it out in the Garage now!",
                () => CarRestorationCompletedShown?.Invoke()
            );
            // The badges change even when the dialog was destroyed, as the car has been granted by
            // then.
            badges.SetChildVisible(Locations.NewCarRestorationProjects, project.ID, false);
            badges.SetChildVisible(Locations.CarsRestored, project.ID, true);
            if (end == DialogResult.Destroyed)
                return;
        }
    }

    private void ShowNewPart(IDialog? dialog, VehiclePartInstanceData instance, string? description)
    {
        // Another presentation has announced the part while this dialog was waiting in the queue.
        if (!garage.GetUnseenParts().Contains(instance))
        {
            // Put off because this runs inside the message's OnCreate, while the dialog is still
            // being set up.
            threading.RunLater(() => dialog?.Dismiss());
            return;
        }

        (dialog as PDLXPartDialog)?.DisplayPart(instance, description, quantity: null, newItem: true);
        DefaultRewardShown?.Invoke();
    }

    /// <summary>
    /// The instance passed to the dialog is made for display only. Started projects pass their
    /// progress, which replaces the upgrade display on the part's button; completed ones pass none.
    /// </summary>
    private Task<DialogResult> ShowCarAsync(VehicleBody body, string text, Action onShown, CarRestorationEntryViewModel? progress = null) =>
        ShowAsync(
            text,
            NewCarTitle,
            dialog =>
            {
                var partDialog = dialog as PDLXPartDialog;
                partDialog?.DisplayPart(new VehiclePartInstanceData(body, 1, alreadySeen: false), "", quantity: null, newItem: true);
                if (progress is not null)
                    partDialog?.VehiclePartSelectionButton.OverrideUpgradeDisplay(
                        progress.ProgressText,
                        progress.PercentComplete,
                        hasPartsToUpgrade: false
                    );
                onShown();
            }
        );

    /// <returns>Destroyed when the menu went away first. What is not announced by then waits for the next one.</returns>
    private async Task<DialogResult> ShowAsync(string text, string title, Action<IDialog?> onCreate)
    {
        var message = new DialogMessage(text, title, "<green>great", no: null, cancel: null, style: PDLXPartDialog.PartDialogStyle);
        // Attached before the message is queued, so that the dialog cannot be created without it.
        message.OnCreate += onCreate;
        return (await messages.GameMessages.QueueMessageAsync(message)).Result;
    }
}
