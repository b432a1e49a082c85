using Lattix.Saving.Identities;

namespace Lattix.Saving.Backings;

/// <summary>Where the save manager keeps the text of the main record, and how that text reaches a server, if it does.</summary>
public abstract class SaveBacking
{
    private const string ExpectedIDPreference = "UserIDMismatchExpectedID";

    /// <param name="conflictKey">Names the remote version, so that the player's answer can be matched to its conflict.</param>
    public delegate ConflictResolution ConflictCallback(
        string? localRecord,
        string? remoteRecord,
        string? conflictKey,
        SaveConflictScenario scenario
    );

    /// <summary>The user whose save was last found on this device while another one was signed in; empty when that never happened.</summary>
    public static string UserIDMismatchExpectedID => World.Current.Preferences.GetString(ExpectedIDPreference);

    /// <summary>The server has refused the kept sign-in. Nobody is signed in until a provider is added again.</summary>
    public event Action? SignInRevoked;

    /// <summary>The device does not take the data any more, or takes it again. Raised on any thread.</summary>
    public event Action? WriteFailureChanged;

    public ConflictCallback? ConflictHandler { get; set; }

    /// <summary>Called before other data of the server is compared with the data here, which must hold the latest progress then.</summary>
    public Action? StoreProgress { get; set; }

    public Func<bool>? CanDiscardAnonymousUserData { get; set; }

    /// <summary>Whether a record that is about to be replaced is worth a copy.</summary>
    public Func<string, bool>? IsWorthKeeping { get; set; }

    /// <summary>Why the stored data could not be read. It blocks saving until it is consumed.</summary>
    public Error LoadError { get; protected set; }

    /// <summary>Why the device has refused the last write, as with a full disk; null after one that has succeeded.</summary>
    public Exception? WriteFailure { get; private set; }

    /// <summary>The stored data belongs to a user other than the signed-in one.</summary>
    public bool UserIDMismatch => UserIDMismatchDataFromInvalidUser is not null;

    public string? UserIDMismatchDataFromInvalidUser { get; private set; }

    /// <summary>Whether the backing can work on this device.</summary>
    public virtual bool Supported => true;

    public abstract bool SupportsSyncing { get; }

    public abstract bool HasUnsynchronizedData { get; }

    /// <summary>What the device and the server last agreed on, and the data here has grown from; null when that is not known.</summary>
    public virtual string? LastSynchronizedData => null;

    /// <summary>Gains and spending that the server has not acknowledged, by item ID or currency name; null when none are tracked.</summary>
    public virtual IReadOnlyDictionary<string, (int Earned, int Spent)>? PendingInventoryDelta => null;

    /// <summary>The label under which support requests report <see cref="SavingId"/>.</summary>
    public virtual string? IdName => null;

    /// <summary>The user that the data is saved for.</summary>
    public virtual string? SavingId => null;

    public virtual bool Anonymous => true;

    /// <summary>Whose the data is, seen from the signed-in user.</summary>
    public virtual SaveOwnership Ownership => SaveOwnership.Own;

    /// <inheritdoc cref="SaveFolder.RecoveryFile"/>
    public virtual string? RecoveryFile => null;

    /// <summary>Null or empty when nothing is stored. Check <see cref="LoadError"/> afterwards.</summary>
    public abstract string? GetData();

    /// <summary>Check <see cref="WriteFailure"/> afterwards.</summary>
    public abstract void PutData(string text);

    /// <summary>The same, but the text may reach the disk a moment later.</summary>
    public virtual void PutDataInBackground(string text) => PutData(text);

    /// <summary>Returns when everything that was to be stored in the background is on the disk.</summary>
    public virtual void Flush() { }

    public abstract bool CanSync([NotNullWhen(false)] out string? whyNot);

    /// <returns>The outcome, for the log.</returns>
    public abstract Task<string> SynchronizeAsync();

    public abstract void WipeData();

    public virtual void WipeLocalData() => WipeData();

    public virtual void WipeLoginData() => UserIDMismatchDataFromInvalidUser = null;

    /// <summary>Keeps a record that is about to be replaced, where the backing has a place for it.</summary>
    public virtual void KeepCopy(string text, KeptSaveReason reason) { }

    /// <summary>Keeps the stored data as damaged and goes back to the version before the last write, or to no data.</summary>
    /// <exception cref="IOException">The data could not be moved, and is still in place.</exception>
    public virtual void SetAsideDamagedData() => WipeLocalData();

    public virtual void SaveGameWillBecomeCurrent(ISaveGameBase saveGame) { }

    /// <summary>Whether the saving user has an identity of this provider.</summary>
    public virtual bool HasIdentityProvider(IdentityProvider provider) => false;

    public virtual void RemoveIdentityProvider(IdentityProvider provider) { }

    public virtual Task AddIdentityProviderAsync(IdentityProvider provider) => Task.CompletedTask;

    public virtual Task SwapIdentityProvidersAsync(IdentityProvider toRemove, IdentityProvider toAdd) => Task.CompletedTask;

    public virtual Task SignInAsNewUser(IdentityProvider provider) => Task.CompletedTask;

    public void ConsumeLoadError() => LoadError = default;

    protected void ReportUserIDMismatch(string expectedUserID, string invalidUsersData)
    {
        UserIDMismatchDataFromInvalidUser = invalidUsersData;
        World.Current.Preferences.Set(ExpectedIDPreference, expectedUserID);
    }

    protected void ReportWrite(Exception? failure)
    {
        var hasChanged = WriteFailure is null != failure is null;
        WriteFailure = failure;
        if (hasChanged)
            WriteFailureChanged?.Invoke();
    }

    protected void ReportSignInRevoked() => SignInRevoked?.Invoke();
}
