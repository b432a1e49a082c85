/*
 * Adapts the cloud save client and the authentication service to the SaveBacking contract. The
 * constructor wires the events and callbacks of both services, through which load failures, write
 * results, conflicts and revoked sign-ins arrive. Reads and writes of the text go to the client,
 * but throw while a load error is unconsumed. Identity calls go to the authentication service, and
 * gains and spending of the current game are passed to the client as pending deltas.
 */
using Lattix.Saving.Identities;
using Lattix.Util.Net.Services;
using Lattix.Util.Net.Services.CloudSave;

namespace Lattix.Saving.Backings;

/// <summary>Keeps the record in the cloud save service: data goes to that service's client, identities to the authentication service.</summary>
public sealed class HarvaneSaveBacking : SaveBacking
{
    private readonly IAuthService auth;
    private readonly HarvaneSaveDataAPIService service;
    private readonly SaveFolder folder;
    /// <summary>
    /// The game whose inventory and currency events are subscribed here; null until the first
    /// SaveGameWillBecomeCurrent.
    /// </summary>
    private ISaveGameBase? observedGame;

    public HarvaneSaveBacking(IAuthService auth, HarvaneSaveDataAPIService service, SaveFolder folder)
    {
        this.auth = auth;
        this.service = service;
        this.folder = folder;
        service.OnLoadFailure += OnLoadFailure;
        service.OnWrite += ReportWrite;
        service.OnUserIDMismatch += ReportUserIDMismatch;
        // Goes through KeepCopy, so IsWorthKeeping can still turn the copy down.
        service.OnForeignDataWillBeReplaced += data => KeepCopy(data, KeptSaveReason.Foreign);
        // The lambda reads StoreProgress when the event fires, so the property may be set after
        // construction.
        service.OnOtherDataArrived += () => StoreProgress?.Invoke();
        service.OnConflict = OnConflict;
        // Data that awaits its owner permits the discard without asking the callback; otherwise an
        // unset callback counts as a refusal.
        auth.CanDiscardAnonymousUserData = () => Ownership == SaveOwnership.AwaitsOwner || (CanDiscardAnonymousUserData?.Invoke() ?? false);
        auth.SignInRevoked += (_, _) => ReportSignInRevoked();
    }

    public override bool SupportsSyncing => true;

    public override bool HasUnsynchronizedData => service.HasUnsynchronizedData;

    public override string? LastSynchronizedData => service.LastSynchronizedData;

    public override IReadOnlyDictionary<string, (int Earned, int Spent)> PendingInventoryDelta => service.PendingInventoryDelta;

    public override string IdName => "harvaneUserId";

    public override string? SavingId => auth.UserId;

    /// <summary>
    /// False while nobody is signed in, unlike the base class, which answers true.
    /// </summary>
    public override bool Anonymous => auth.UserId is not null && auth.UserIsAnonymous;

    public override string RecoveryFile => folder.RecoveryFile;

    public override SaveOwnership Ownership => service.Ownership;

    public override string GetData()
    {
        RequireLoaded("Trying to get data after load failure", "Cannot get data when load has failed. Check LoadFailed before calling.");
        return service.AllSerializedData;
    }

    public override void PutData(string text)
    {
        RequireWritable();
        service.AllSerializedData = text;
    }

    public override void PutDataInBackground(string text)
    {
        RequireWritable();
        // The load check above still throws to the caller, but the write itself is not awaited, so
        // its outcome doesn't come back from this call.
        AsyncUtil.FireAndForget(service.SetAllSerializedDataAsync(text));
    }

    public override void Flush() => service.Flush();

    public override bool CanSync([NotNullWhen(false)] out string? whyNot)
    {
        // The first obstacle found is the one reported, so a missing token hides a missing user,
        // and both hide a save that awaits its owner.
        whyNot =
            auth.Token is null ? "No user token. Have you added any identity providers? Use an anonymous provider if necessary."
            : auth.UserId is null ? "No user. Maybe you are between authenticating identities?"
            : Ownership == SaveOwnership.AwaitsOwner ? "The save belongs to an account that is not signed in."
            : null;
        return whyNot is null;
    }

    public override Task<string> SynchronizeAsync() => service.SynchronizeAsync();

    public override void WipeData()
    {
        WipeLocalData();
        WipeLoginData();
    }

    public override void WipeLocalData() => service.WipeData();

    public override void WipeLoginData()
    {
        // The base call drops the remembered data of the mismatched user, which wiping the
        // authentication data alone would leave behind.
        base.WipeLoginData();
        auth.WipeData();
    }

    public override void KeepCopy(string text, KeptSaveReason reason)
    {
        // Comparing with false makes an unset predicate count as yes: without a rule, the copy is
        // kept.
        if (IsWorthKeeping?.Invoke(text) != false)
            folder.Keep(text, reason);
    }

    public override void SetAsideDamagedData() => service.SetAsideDamagedData();

    public override bool HasIdentityProvider(IdentityProvider provider) => auth.HasProvider(provider.ProviderKey);

    public override void RemoveIdentityProvider(IdentityProvider provider) =>
        AsyncUtil.FireAndForget(auth.RemoveIdentityProviderAsync(provider.ProviderKey));

    public override async Task AddIdentityProviderAsync(IdentityProvider provider)
    {
        // Must be read before the await, because adding the provider can change Ownership. Only a
        // move from AwaitsOwner to Foreign across the call detaches the data; data that was
        // Foreign beforehand stays attached.
        var awaitedOwner = Ownership == SaveOwnership.AwaitsOwner && !provider.MayReplaceGame;
        await auth.AddIdentityProviderAsync(provider);

        // The server had lost the owner's account, and the player has created it again.
        if (awaitedOwner && Ownership == SaveOwnership.Foreign)
            service.DetachData();
    }

    public override Task SwapIdentityProvidersAsync(IdentityProvider toRemove, IdentityProvider toAdd) =>
        auth.SwapIdentityProvidersAsync(toRemove, toAdd);

    public override Task SignInAsNewUser(IdentityProvider provider) => auth.SignInAsNewUser(provider);

    /// <summary>From now on, that game's gains and spending are reported with the uploads.</summary>
    public override void SaveGameWillBecomeCurrent(ISaveGameBase saveGame)
    {
        // Without unsubscribing, the former game would go on adding to the deltas, and passing the
        // same game twice would count each change double.
        if (observedGame is not null)
        {
            observedGame.Inventory.Earned -= OnItemEarned;
            observedGame.Inventory.Spent -= OnItemSpent;
            observedGame.Currency.Earned -= OnCurrencyEarned;
            observedGame.Currency.Spent -= OnCurrencySpent;
        }

        observedGame = saveGame;
        saveGame.Inventory.Earned += OnItemEarned;
        saveGame.Inventory.Spent += OnItemSpent;
        saveGame.Currency.Earned += OnCurrencyEarned;
        saveGame.Currency.Spent += OnCurrencySpent;
    }

    private void RequireWritable() =>
        RequireLoaded(
            "Trying to overwrite data before consuming load failure",
            "Cannot write data when loading failed. Consume failure first"
        );

    private void RequireLoaded(string logLine, string refusal)
    {
        // OnLoadFailure sets this error and ConsumeLoadError clears it; in between, reads and
        // writes are both refused, so a failed load can't be overwritten unnoticed.
        if (!LoadError.IsFailure)
            return;

        SaveLog.Write(logLine);
        throw new InvalidOperationException(refusal);
    }

    /// <summary>
    /// Earned and spent amounts stay apart instead of being netted: earning 5 and spending 3 is
    /// passed on as (5, 0) and (0, 3), not as 2.
    /// </summary>
    private void OnItemEarned(string id, int amount) => service.AddToPendingInventoryDelta(id, amount, 0);

    private void OnItemSpent(string id, int amount) => service.AddToPendingInventoryDelta(id, 0, amount);

    /// <summary>
    /// Currencies share the item path, with the currency's name in place of an item ID.
    /// </summary>
    private void OnCurrencyEarned(CurrencyType currency, int amount) => OnItemEarned(currency.ToString(), amount);

    private void OnCurrencySpent(CurrencyType currency, int amount) => OnItemSpent(currency.ToString(), amount);

    private void OnLoadFailure(Error error)
    {
        SaveLog.Write($"Harvane data load failure. {error}");
        LoadError = error;
    }

    private bool OnConflict(string local, string remote, string? localVersion, string remoteVersion, SaveConflictScenario scenario)
    {
        // The remote version serves as the conflict key. A missing handler counts as Cancel, which
        // returns false and leaves the client's data unresolved.
        var resolution = ConflictHandler?.Invoke(local, remote, remoteVersion, scenario) ?? ConflictResolution.CancelResolution;
        if (resolution.Type == ConflictResolutionType.Cancel)
            return false;

        var kept = resolution.Type switch
        {
            ConflictResolutionType.Local => local,
            ConflictResolutionType.Remote => remote,
            _ => resolution.NewData,
        };
        // Only the remote record is already what the server holds; a local or merged one is marked
        // as not yet synchronized.
        service.Resolve(kept, remoteVersion, alreadySynchronized: resolution.Type == ConflictResolutionType.Remote);
        return true;
    }
}
