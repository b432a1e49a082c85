using Lattix.Saving.Backings;
using Lattix.Util.Time;
using static Lattix.Saving.AbstractSaveManager;

namespace Lattix.Saving.Management;

/// <summary>What the running game knew when a synchronisation ended.</summary>
/// <param name="LastSavedText">The record that it had saved last.</param>
/// <param name="ExpectedChanges">Changes that it expects the synchronisation to bring.</param>
/// <param name="MergeData">False when the user has changed, whose data must not mix with the previous user's.</param>
internal sealed record SyncSnapshot(string? LastSavedText, Action<ISaveGameBase, bool>? ExpectedChanges, bool MergeData);

/// <summary>Runs one synchronisation at a time. It waits briefly for a backing that is not ready, and repeats a failed one later.</summary>
internal sealed class SaveSynchronizer(SaveContext context, SaveRecovery recovery, Action<SyncSnapshot> loadGame)
{
    private const int TrySyncIntervalMillis = 250;
    private const int AuthorizationTimeoutMillis = 8000;

    private readonly Backoff backoff = new(context.Threading);

    /// <summary>The synchronisation that has been requested and has not started; all requests until then share it.</summary>
    private TaskCompletionSource<SyncResult>? requested;

    private TaskCompletionSource<SyncResult>? running;
    private long firstRequestedAtMillis;
    private object? readinessRetry;
    private string? lastSavedText;
    private string? synchronizedUser;

    /// <summary>A synchronisation has run or has been given up, with <see cref="SyncSucceededEventArgs"/> or <see cref="SyncFailedEventArgs"/>.</summary>
    public event Action<EventArgs>? Ended;

    public Task<SyncResult>? Running => running?.Task;

    public bool IsRunning => running is not null;

    /// <summary>The next synchronisation fetches another user's game.</summary>
    public bool IsSwappingAccounts { get; set; }

    public Action<ISaveGameBase, bool>? ExpectedChanges { get; set; }

    private SaveBacking Backing => context.Backing;

    public Task<SyncResult> RequestAsync(bool syncAgainEvenIfAlreadySyncing)
    {
        if (!Backing.SupportsSyncing)
            return Refuse("Sync requested when not supported");
        if (IsRunning && !syncAgainEvenIfAlreadySyncing)
            return Refuse("Sync requested when sync was already in progress (skipping)");

        var request = requested ??= new(TaskCreationOptions.RunContinuationsAsynchronously);
        if (IsRunning)
            SaveLog.Write("Sync requested when sync was already in progress (will restart later)");
        else
            Begin();
        return request.Task;
    }

    public void NoteSave(string text) => lastSavedText = text;

    private static Task<SyncResult> Refuse(string reason)
    {
        SaveLog.Write(reason);
        return Task.FromResult(SyncResult.Error);
    }

    private void Begin()
    {
        SaveLog.Write("Attempting to sync main save record");
        firstRequestedAtMillis = TimeManager.GetElapsedRealtime();
        switch (recovery.ApplyWaitingData())
        {
            case RecoveryOutcome.Synchronize:
                TryStart(isRetry: false);
                break;
            case RecoveryOutcome.Done:
                EndRequest(SyncResult.Success);
                break;
            case RecoveryOutcome.Failed:
                EndRequest(SyncResult.Failed);
                break;
        }
    }

    private void TryStart(bool isRetry)
    {
        context.Threading.CancelRunLater(readinessRetry);
        if (requested is null || IsRunning)
            return;

        if (Backing.CanSync(out var whyNot))
        {
            running = requested;
            requested = null;
            AsyncUtil.FireAndForget(RunAsync());
        }
        else if (TimeManager.GetElapsedRealtime() - firstRequestedAtMillis + TrySyncIntervalMillis > AuthorizationTimeoutMillis)
        {
            SaveLog.Write($"Giving up attempt to synchronize. Timed out. Can't sync because {whyNot}");
            context.Conflict.Postpone();
            EndRequest(SyncResult.Error);
            Ended?.Invoke(new SyncFailedEventArgs(whyNot));
        }
        else
        {
            if (!isRetry)
                SaveLog.Write($"Backing can't sync. {whyNot}. Retrying later.");
            readinessRetry = context.Threading.RunLater(() => TryStart(isRetry: true), TrySyncIntervalMillis / 1000f);
        }
    }

    private async Task RunAsync()
    {
        SaveLog.Write("Starting sync");
        synchronizedUser = Backing.SavingId;
        try
        {
            lastSavedText = Backing.GetData();
        }
        catch (Exception failure)
        {
            SaveLog.Write($"Exception before starting sync: {failure}");
            Log.Ex(failure);
            EndRun(SyncResult.Error, loadData: false, new SynchronizeFailureEventArgs(failure));
            return;
        }

        context.Conflict.RemoteHasWon = false;
        try
        {
            SaveLog.Write($"Backing synchronized: {await Backing.SynchronizeAsync()}");
        }
        catch (Exception failure)
        {
            SaveLog.Write($"Exception while synchronizing: {failure}");
            SyncFailed(new SynchronizeFailureEventArgs(failure));
            return;
        }

        SyncSucceeded();
    }

    private void SyncSucceeded()
    {
        SaveLog.Write("SyncSucceeded");
        backoff.Reset();
        LastSyncPreference.Write(World.Time.GetLocalNow().DateTime);
        EndRun(SyncResult.Success, loadData: true, new SyncSucceededEventArgs());
        BeginRequested();
    }

    private void SyncFailed(SyncFailedEventArgs failure)
    {
        var conflict = context.Conflict;
        Log.W($"SyncFailed ({failure.ErrorMessage}); conflicted: {conflict.AwaitsPlayer}; resolution:{conflict.Answer}");

        // A conflict may have been settled before the upload failed. The running game must follow, or its next save would undo that.
        var hasNewData = !Backing.LoadError.IsFailure && Backing.GetData() != lastSavedText;
        var result = conflict is { AwaitsPlayer: true, Answer: null } && !hasNewData ? SyncResult.Conflict : SyncResult.Failed;
        if (!hasNewData)
            conflict.Postpone();

        // After a change of user, the waiting request is for the new user's game, which this failure says nothing about.
        if (Backing.SavingId == synchronizedUser)
            EndRequest(result);
        EndRun(result, hasNewData, failure);
        if (result == SyncResult.Conflict)
            return;

        foreach (var provider in context.Providers.Values.Where(static provider => provider.Authenticated))
            provider.ValidateToken();
        if (!context.IsSavingDisabled)
            backoff.Schedule(() => AsyncUtil.FireAndForget(RequestAsync(false)));
        BeginRequested();
    }

    private void BeginRequested()
    {
        if (requested is null || IsRunning)
            return;

        SaveLog.Write("Starting another sync because a resync was requested");
        Begin();
    }

    private void EndRun(SyncResult result, bool loadData, EventArgs outcome)
    {
        var ended = running!;
        var snapshot = new SyncSnapshot(lastSavedText, ExpectedChanges, MergeData: !IsSwappingAccounts);
        running = null;
        IsSwappingAccounts = false;
        try
        {
            if (loadData)
            {
                ExpectedChanges = null;
                loadGame(snapshot);
            }
        }
        catch (Exception failure)
        {
            SaveLog.Write($"Exception while reporting sync succeeded: {failure}");
            Log.Ex(failure);
        }

        ended.SetResult(result);
        Ended?.Invoke(outcome);
    }

    private void EndRequest(SyncResult result)
    {
        requested?.SetResult(result);
        requested = null;
    }
}
