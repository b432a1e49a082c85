using System.Collections;
using Engine.Assets;
using Engine.Injection;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Lattix.Actions;
using Lattix.Consent;
using Lattix.DependencyInjection;
using Lattix.Saving;
using Lattix.Util.Diagnostics;
using Lattix.Util.Notifications;
using PDLX.Analytics;
using PDLX.Crates;
using PDLX.Crates.Slots;
using PDLX.GameData;
using PDLX.Gameplay.PostPlayUI;
using PDLX.Ladder;
using PDLX.Ladder.Screens;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Sponsorships;
using PDLX.Menu.Garage.Stage;
using PDLX.Menu.Missions.Banners;
using PDLX.Menu.Navigation;
using PDLX.Menu.News;
using PDLX.Notifications;
using PDLX.PreRegistration;
using PDLX.RaceEvents;
using PDLX.Ratings;
using PDLX.Rewards;
using PDLX.SaveData;
using PDLX.Services;
using PDLX.StateMachine.Game;
using PDLX.Teams;
using PDLX.Tips;
using PDLX.UserData;

namespace PDLX.Menu.Home;

/// <summary>The page that the player sees after the launch and after every race. Each time, it runs its start-up steps once.</summary>
public sealed class HomePage : Component, IInjectOnLoad, IDisposable
{
    private const float CoverFadeSeconds = 0.25f;
    private const float LockedToastSeconds = 3f;

    private readonly AsyncStepQueue steps = new();
    private SceneLoad? backgroundLoad;
    private ContentHandle? pendingCrate;
    private Task? teamLoad;
    private bool isLastRaceSettled;
    private bool wantsRaceSelector;

    /// <summary>The last race's rewards, while the balances hold their coins back.</summary>
    private RewardData? waitingRaceRewards;

    /// <summary>Hides the 3D world until it has loaded.</summary>
    public required Image WorldLoadingCover { get; set; }

    public required GarageVehicleDisplayer VehicleDisplayer { get; init; }

    public required Button ProfileButton { get; set; }

    /// <summary>Stands in place of the profile button until the first licence event is won.</summary>
    public required Button NoProfileButton { get; set; }

    /// <summary>The dialog, which is shown by activating it.</summary>
    public SceneObject? ChooseRaceEventDialog { get; set; }

    /// <summary>The dialog, which is shown by activating it.</summary>
    public SceneObject? EarnYourLicenseDialog { get; set; }

    public LadderBar LadderBar { get; set; } = null!;

    public MissionProgressBannerContainer MissionProgressBannerContainer { get; set; } = null!;

    /// <summary>All start-up steps have run, apart from team rewards that wait for a sign-in which may never come.</summary>
    public bool HasFinishedStartup { get; private set; }

    [InjectedProperty]
    private NotificationCenter NotificationCenter { get; set; } = null!;

    [InjectedProperty]
    private LowMemoryWarning MemoryWarning { get; set; } = null!;

    [InjectedProperty]
    private CrateService Crates { get; set; } = null!;

    [InjectedProperty]
    private CrateSlotController CrateSlots { get; set; } = null!;

    [InjectedProperty]
    private AppConfiguration Config { get; set; } = null!;

    [InjectedProperty]
    private LicenseManager License { get; set; } = null!;

    [InjectedProperty]
    private GarageController Garage { get; set; } = null!;

    [InjectedProperty]
    private VehicleHistoryTracker CarHistory { get; set; } = null!;

    [InjectedProperty]
    private ToastService Toasts { get; set; } = null!;

    [InjectedProperty]
    private PDLXSaveManager SaveManager { get; set; } = null!;

    [InjectedProperty]
    private RaceResultsManager RaceResults { get; set; } = null!;

    [InjectedProperty]
    private GameResultDisplayer ResultDisplayer { get; set; } = null!;

    [InjectedProperty]
    private RewardProcessingService Rewards { get; set; } = null!;

    [InjectedProperty]
    private IConsentManager Consent { get; set; } = null!;

    [InjectedProperty]
    private AppUpdateManager Updates { get; set; } = null!;

    [InjectedProperty]
    private AppRatingsPromptManager Ratings { get; set; } = null!;

    [InjectedProperty]
    private NewsPopupHandler News { get; set; } = null!;

    [InjectedProperty]
    private AppPreRegistrationRewardService PreRegistration { get; set; } = null!;

    [InjectedProperty]
    private PDLXPromoCodeRedeemer PromoCodes { get; set; } = null!;

    [InjectedProperty]
    private ILocalNotificationsManager Notifications { get; set; } = null!;

    [InjectedProperty]
    private SponsorshipController Sponsorships { get; set; } = null!;

    [InjectedProperty]
    private TeamService Teams { get; set; } = null!;

    [InjectedProperty]
    private TipsService Tips { get; set; } = null!;

    /// <summary>The selector opens once the last race is settled, because a new race would replace its stored result.</summary>
    public void ShowRaceSelector()
    {
        AnalyticsStartupEvents.PlayClicked("homeButton");
        wantsRaceSelector = true;
        OpenRaceSelectorIfWanted();

        // What another device has played meanwhile is found before an entry fee is paid.
        if (SaveManager.Backing.CanSync(out _))
            AsyncUtil.FireAndForget(SaveManager.SynchronizeAsync(syncAgainEvenIfAlreadySyncing: false));
    }

    public void ProfileClickedWithNoProfile() => Toasts.ShowToast("Complete a race to unlock!", LockedToastSeconds);

    public void Dispose() => steps.Dispose();

    protected override void Start()
    {
        PromoCodes.SetMenuReady(true);
        License.LicenseEventCompleted += OnLicenseEventCompleted;

        // The page stays until the next scene has loaded. Its remaining steps would take a starting race for the last one.
        NotificationCenter.AddObserver(OnMenuLeft, MainMenuState.MainMenuExitNotification);
        LadderBar.ApplyLicenseVisibility();
        waitingRaceRewards = RaceResults.GetLastRaceResultRewards();
        Rewards.PrepareToDispenseCoinsFromReward(waitingRaceRewards);
        EnqueueSteps();
        AsyncUtil.FireAndForget(RunStepsAsync());
        SlowStartupDetection.EndSlowStartupDetection(SlowStartupDetection.CheckPoint.AppLaunchSuccessful, sendReport: false);
        Garage.TryMarkAppSuccessfullyLaunched();
        CarHistory.Initialize();
        Teams.ProcessWinPoints();
        AsyncUtil.FireAndForget(
            RemoteAssetDownloadService.DownloadInBackgroundAsync(Config.RemoteAssetDownload.AdditionalDownloadRemoteAssetKeys)
        );
        RefreshProfileButtons();
    }

    protected override void OnDisabled()
    {
        wantsRaceSelector = false;
        ChooseRaceEventDialog?.IsActive = false;
        EarnYourLicenseDialog?.IsActive = false;
    }

    protected override void OnDestroyed()
    {
        PromoCodes.SetMenuReady(false);
        License.LicenseEventCompleted -= OnLicenseEventCompleted;
        NotificationCenter.RemoveObserver(this);
        Rewards.CancelPreparedCoins(waitingRaceRewards);
        pendingCrate?.Release();
        Dispose();

        // A background that arrived after the menu has gone would stand in the next scene.
        backgroundLoad?.Cancel();
    }

    /// <summary>The steps run one at a time and in this order, so that no two presentations overlap.</summary>
    private void EnqueueSteps()
    {
        steps.EnqueueTask(MemoryWarning.ShowIfNecessaryAsync);
        steps.EnqueueAction(VehicleDisplayer.StartLoadInitialVehicle);
        steps.EnqueueAsyncOperation(() => backgroundLoad = World.Scenes.LoadAsync(MenuWorld.BackgroundScene, SceneLoadMode.Additive));
        steps.EnqueueCoroutine(this, ReleaseUnusedMemory);
        steps.EnqueueAction(() => WorldLoadingCover.AddAction(WorldLoadingCover.SceneObject.FadeOut(CoverFadeSeconds)));
        steps.EnqueueTask(Consent.ShowConsentInformationPromptIfNecessaryAsync);
        steps.EnqueueTask(Updates.ShowPromptAsync);
        steps.EnqueueTask(Ratings.ShowPromptAsync);
        steps.EnqueueTask(News.ShowUnseenAsync);
        steps.EnqueueAction(EnsureUserExists);
        steps.EnqueueTask(() => ResultDisplayer.DisplayResultAsync(0, 0, 0, 0));
        steps.EnqueueAction(OnLastRaceSettled);
        steps.EnqueueCoroutine(LadderBar, LadderBar.RunPostRacePresentationRoutine);
        steps.EnqueueTask(() => Rewards.DispenseCoinsAndProcessCompletionsAsync(Interlocked.Exchange(ref waitingRaceRewards, null)));
        steps.EnqueueAction(RaceResults.MarkRewardsSeen);
        steps.EnqueueTask(PreRegistration.RestorePendingAndroidPreRegistrationPurchaseAsync);
        steps.EnqueueTask(PromoCodes.ProcessPendingPromoCodesAsync);
        steps.EnqueueTask(() => Rewards.ProcessAllRewardsAsync(), _ => LoadPendingCrateAsync());
        steps.EnqueueTask(Sponsorships.ProcessSponsorshipOffersAsync);
        steps.EnqueueTask(Teams.ProcessUnclaimedTeamChallengeRewardsAsync, token => teamLoad = Teams.WaitForLoadFinishedAsync(token));
        steps.EnqueueAction(MissionProgressBannerContainer.BeginProcessing);
        steps.EnqueueAction(OpenCrateOfNotification);
        steps.EnqueueAction(Notifications.ScheduleLaunchNotifications);
        steps.EnqueueAction(Tips.ProcessOnStartTips);
    }

    /// <summary>The steps behind the rewards go on while the crate's model loads.</summary>
    private Task LoadPendingCrateAsync() =>
        Crates.GetPendingCrate()?.Prefab is { IsValid: true } prefab
            ? (pendingCrate = World.Content.LoadAsync(prefab)).Completion
            : Task.CompletedTask;

    private void OpenCrateOfNotification()
    {
        if (Notifications.ConsumeOpenFirstReadyCrateRequest())
            CrateSlots.OpenFirstReadyCrate();
    }

    private async Task RunStepsAsync()
    {
        steps.QueuePaused += () => HasFinishedStartup = steps.WaitingCount == 1 && teamLoad is { IsCompleted: false };
        steps.QueueResumed += () => HasFinishedStartup = false;
        await steps.ActivateQueueAsync(CancellationToken.None);
        HasFinishedStartup = true;
    }

    /// <summary>Waits until the background has been drawn behind its cover, because a first picture leaves much to free.</summary>
    private IEnumerator ReleaseUnusedMemory()
    {
        yield return null;
        yield return null;
        World.Rendering.Device?.ReleaseUnusedMemory();
    }

    /// <summary>Only players who have won a race get an account.</summary>
    private void EnsureUserExists()
    {
        if (License.CurrentEventIndex > 0)
            SaveManager.EnsureUserExists();
    }

    private void OnLastRaceSettled()
    {
        isLastRaceSettled = true;
        OpenRaceSelectorIfWanted();
    }

    private void OpenRaceSelectorIfWanted()
    {
        if (!wantsRaceSelector || !isLastRaceSettled)
            return;

        wantsRaceSelector = false;
        EnsureUserExists();
        (License.IsLicenseComplete ? ChooseRaceEventDialog : EarnYourLicenseDialog)?.IsActive = true;
    }

    private void OnMenuLeft(Notification notification) => steps.ClearQueue();

    private void OnLicenseEventCompleted()
    {
        LadderBar.ApplyLicenseVisibility();
        LadderBar.TryStartPostRacePresentationIfPending();
        RefreshProfileButtons();
    }

    private void RefreshProfileButtons()
    {
        var isPanelEnabled = Config.ProfileConfig.EnableProfilePanel;
        var isLocked = isPanelEnabled && License.CurrentEventIndex == 0;
        NoProfileButton.SceneObject.IsActive = isLocked;
        ProfileButton.SceneObject.IsActive = !isLocked;
        ProfileButton.IsInteractable = isPanelEnabled;
    }
}
