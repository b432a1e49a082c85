using Lattix.Analytics;
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Saving.Backings;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Identities;
using Lattix.Saving.Serialization;
using Lattix.Saving.SignIn;
using Lattix.Util.Device;
using Lattix.Util.Net.Services.Authentication;
using Lattix.Util.Notifications;
using Lattix.Util.Text;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.Menu.SignIn.Email;
using PDLX.RaceEvents;

namespace PDLX.SaveData;

/// <summary>The game's save manager: its record types, its conflict policy, its messages, and when the player gets an account.</summary>
public sealed class PDLXSaveManager : SaveManager<SaveGame, MainData, GameData>
{
    /// <summary>Every version may load what this one saves.</summary>
    private const int PDLXMinAppVersion = 1;

    /// <summary>After a save.</summary>
    private const float UploadDelaySeconds = 5f;

    /// <summary>After the player's return, for what a game behind this window was still uploading then.</summary>
    private const float FetchDelaySeconds = 1f;

    private readonly Func<GameData, IdentityData, MergedTransactionData, SaveGame> createSaveGame;
    private readonly MessageQueueManager messages;
    private readonly IdentityProviderSetup providerSetup;
    private readonly ConflictDialog conflictDialog;
    private readonly SignInReminder signInReminder;
    private bool hasEnsuredUser;
    private object? pendingFetch;
    private object? pendingUpload;

    public PDLXSaveManager(
        SaveBacking backing,
        IEnumerable<IdentityProvider> identityProviders,
        Func<GameData, IdentityData, MergedTransactionData, SaveGame> createSaveGame,
        IBackendAuth backendAuth,
        NotificationCenter notificationCenter,
        IThreadingUtil threadingUtil,
        MessageQueueManager messageQueueManager,
        IWaitMessageHandler waitMessageHandler,
        EmailSignInFlow emailSignInFlow
    )
        : base(backing, notificationCenter, threadingUtil, AppVersionCode, PDLXMinAppVersion)
    {
        this.createSaveGame = createSaveGame;
        messages = messageQueueManager;
        providerSetup = new IdentityProviderSetup(this, [.. identityProviders], backendAuth);
        conflictDialog = new ConflictDialog(this, notificationCenter, messageQueueManager, waitMessageHandler);
        signInReminder = new SignInReminder(this, emailSignInFlow, messageQueueManager);
        backing.IsWorthKeeping = text => LoadMainRecord(text, out var record).IsFailure || ConflictPolicy.HoldsProgress(record!);
        notificationCenter.AddObserver(OnConfigurationArrived, BaseRemoteConfigFetcher.RemoteConfigAppliedNotification);
    }

    /// <summary>Raised before the save on pause and on quit. What listeners write into the game is part of that save.</summary>
    public event EventHandler? GameWillSaveForPause;

    public static int AppVersionCode => VersionUtil.ConvertToInt(World.Current.Platform.AppVersion);

    public override void Initialize()
    {
        SaveLog.Write("Initializing PDLXSaveManager");

        // Without the catalogue every saved part and car would count as gone, and the next save would keep it so.
        if (ReflectionSerialization.GetDeserializer(typeof(VehiclePart)) is null)
            throw new InvalidOperationException("The catalogue must be initialised before the save is loaded.");

        OnlyOneIdentityProviderAllowed = true;
        base.Initialize();
        Skarnel.Instance.OnUnfocus += () =>
        {
            Backing.StoreProgress?.Invoke();
            SynchronizeInMenu(fetches: false);
        };
        Skarnel.Instance.OnFocus += SynchronizeOnReturn;
        Skarnel.Instance.OnFocus += SynchronizeSoon;
        NotificationCenter.AddObserver<TimeChangeNotification>(_ => SynchronizeSoon());
        providerSetup.AddForExistingUser();
    }

    /// <summary>
    /// Called whenever the home page starts or offers races. A player without an account gets an anonymous one here, not at launch.
    /// </summary>
    public void EnsureUserExists()
    {
        if (!hasEnsuredUser)
        {
            hasEnsuredUser = true;
            CurrentSaveGame.Resolve<SignInAutoLinkFlow.Factory>().Create(providerSetup.AddForNewUser).DoFlow();
            return;
        }

        // The first attempt may have failed, and a reset leaves nobody signed in.
        if (Backing.SavingId is null && IdentityProviders.FirstOrDefault(static provider => provider.IsAnonymous) is { } anonymous)
            AddOrRemoveProvider(anonymous);
    }

    /// <summary>Forgets the preferences, the sign-in and the save on this device.</summary>
    public void FullSaveReset()
    {
        World.Current.Preferences.DeleteAll();
        SignOutAndResetGame();
        UserFunnelLogger.ResetUserFunnel();
    }

    /// <summary>Soon after it, what was done in the menu is uploaded, too: not every game that the player leaves is closed.</summary>
    public override Task<SaveSyncResult> SaveInBackgroundAsync(bool synchronize)
    {
        pendingUpload ??= ThreadingUtil.RunLater(
            () =>
            {
                pendingUpload = null;
                SynchronizeInMenu(fetches: false);
            },
            UploadDelaySeconds
        );
        return base.SaveInBackgroundAsync(synchronize);
    }

    public override bool IsNonmergeableDataTrivial(MainData record) => !record.GameData.HasNontrivialData();

    public override bool HasBeenPlayedSince(MainData earlier, MainData later) =>
        later.GameData.HasBeenPlayedSince(earlier.GameData) || HasNewReward(earlier.TransactionData, later.TransactionData);

    public override bool ConflictResolutionRequiresUserAction(MainData local, MainData remote) =>
        ConflictPolicy.RequiresUserAction(local, remote);

    public override ConflictResolution AutomaticResolution(MainData local, MainData remote) =>
        ConflictPolicy.AutomaticResolution(local, remote);

    /// <summary>The game's cloud service checks no balances, so the player's choice always counts.</summary>
    public override bool LocalResolutionWillBeDiscarded(
        MainData local,
        MainData remote,
        IReadOnlyDictionary<string, (int Earned, int Spent)> pendingInventoryDelta
    ) => false;

    /// <summary>A race that the player did not end must cost nothing.</summary>
    public override void WillAskPlayer() => FindRaceUnderWay()?.CallOffRace();

    public override void PresentConflictToUser(MainData local, MainData remote, string? resolutionKey) =>
        AsyncUtil.FireAndForget(
            ConflictPolicy.HasMeaningfulProgress(local)
                ? conflictDialog.AskAsync(local, remote, resolutionKey)
                : ResolveAsync(useRemoteData: true, resolutionKey, manualResolution: false)
        );

    /// <summary>The home page does it, once the new player has won a race.</summary>
    protected override void AutomaticallyRecreateUserOnReset(IdentityProvider provider) { }

    protected override bool CanDiscardAnonymousUserData() =>
        HasCurrentSaveGame && CurrentSaveGame.LastSaveData is { } saved && !ConflictPolicy.HasMeaningfulProgress(saved);

    protected override void WillSaveForPause() => GameWillSaveForPause?.Invoke(this, EventArgs.Empty);

    protected override SaveGame CreateNewSaveGame() => createSaveGame(new GameData(), new IdentityData(), new MergedTransactionData());

    protected override SaveGame CreateSaveGameFromData(MainData record) =>
        createSaveGame(record.GameData, record.IdentityData, record.TransactionData);

    protected override MainData CreateDataFromSaveGame(SaveGame saveGame, Metadata metadata) =>
        new(saveGame.Identity, metadata, saveGame.GameData, saveGame.Transactions);

    /// <summary>Saved at once, because a first synchronisation that finds no data on either side restarts the game.</summary>
    protected override void DidCreateNewGame() => SaveData();

    protected override bool ShouldReplaceCurrentGameWithGame(SaveGame currentGame, SaveGame newGame)
    {
        var differs = newGame.GameData.DiffersFrom(currentGame.GameData) || HasNewReward(currentGame.Transactions, newGame.Transactions);
        SaveLog.Write($"Checking ShouldReplaceCurrentGameWithGame: newGame.DiffersFrom(currentGame)={differs}");
        return differs;
    }

    protected override string LogCloudSaveDifferences(SaveGame newSaveGame, SaveGame lastSaveGameDuringSync) =>
        SaveDifferences.Describe(newSaveGame, lastSaveGameDuringSync);

    protected override void DisplayMessage(Message message, params object?[] arguments)
    {
        var queue = messages.SystemMessages;
        switch (message, arguments)
        {
            case (Message.LinkedToAnotherAccountKnown or Message.LinkedToAnotherAccountUnknown, [_, _, IdentityProvider provider]):
                CurrentSaveGame.Resolve<ISignInDialogManager>().DisplaySignInDialog(SignInFlowType.Full, queue, provider);
                break;
            case (Message.RestoreLoginError, [_, _, IdentityProvider provider]):
                signInReminder.Remind(provider);
                break;
            default:
                queue.QueueAlert(GetMessage(message, arguments), GetMessageTitle(message, arguments));
                break;
        }
    }

    /// <summary>Saving is off from now on, which the player must know before playing on.</summary>
    protected override void ReportIncompatibleVersion(Message message, params object?[] arguments) => DisplayMessage(message, arguments);

    /// <summary>A reward that waits in the ledger shows nowhere else.</summary>
    private static bool HasNewReward(MergedTransactionData earlier, MergedTransactionData later) =>
        later.GetUnclaimedTransactions().Any(reward => !earlier.TransactionExists(reward.Identifier));

    private RaceResultsManager? FindRaceUnderWay() =>
        HasCurrentSaveGame && CurrentSaveGame.Resolve<RaceResultsManager>() is { IsEventUnderWay: true } results ? results : null;

    /// <summary>
    /// Whoever turns to another window or lets the computer sleep may play on at another one and come back from there, and the game is not
    /// paused for that. A race is not interrupted.
    /// </summary>
    private void SynchronizeInMenu(bool fetches)
    {
        if (
            Backing.CanSync(out _)
            && FindRaceUnderWay() is null
            && (fetches || Backing.HasUnsynchronizedData)
            && PreCheckSaveData() == SaveResult.Success
        )
            AsyncUtil.FireAndForget(SynchronizeAsync(syncAgainEvenIfAlreadySyncing: true));
    }

    /// <summary>The game is not replaced behind a dialog that would stay open, such as the store's.</summary>
    private void SynchronizeOnReturn()
    {
        if (messages.ActiveQueue?.ClearOnGameReload != false)
            SynchronizeInMenu(fetches: true);
        else
            SynchronizeSoon();
    }

    private void SynchronizeSoon()
    {
        ThreadingUtil.CancelRunLater(pendingFetch);
        pendingFetch = ThreadingUtil.RunLater(SynchronizeOnReturn, FetchDelaySeconds);
    }

    /// <summary>
    /// The save can hold items that only a late configuration has brought. It is loaded again for them, but not during a race, which would be
    /// interrupted: then they are there at the next start of the game.
    /// </summary>
    private void OnConfigurationArrived(Notification notification)
    {
        if (!HasCurrentSaveGame || FindRaceUnderWay() is not null || SaveData() is not (SaveResult.Success or SaveResult.NotRequired))
            return;

        LoadMainRecord(Backing.GetData(), out var stored);
        if (stored?.GameData.Validate() == true && stored.GameData.DiffersFrom(CurrentSaveGame.GameData))
            ForceReloadSaveData();
    }
}
