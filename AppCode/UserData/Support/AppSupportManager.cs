/*
 * Collects what a support request needs: the player's entries through the setters, the
 * application's identity in SetAppSpecificValues and the attachments in
 * CreateAndAttachFilesToRequest. The save manager, the sign-in service and the remote
 * configuration are injected properties, so injection must have happened before an address is read
 * or a request is built.
 */
using Engine.Injection;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Support;
using Lattix.Util.Net.Services.Authentication;
using Lattix.Util.Text;

namespace PDLX.UserData.Support;

/// <summary>Sends the game's support requests. It attaches the save game, the logs, the IDs and the remote configuration to each.</summary>
public abstract class AppSupportManager : SupportManager
{
    [InjectedProperty]
    private IRemoteConfigFetcher RemoteConfigFetcher { get; set; } = null!;

    [InjectedProperty]
    private AbstractSaveManager SaveManager { get; set; } = null!;

    [InjectedProperty]
    private IBackendAuth BackendAuth { get; set; } = null!;

    /// <summary>Null unless the player is signed in with a valid address.</summary>
    protected string? AccountEmail => BackendAuth.CurrentUser?.Email is { } email && StringUtil.IsValidEmail(email) ? email : null;

    public void SetMessageTextValue(string value) => MessageValue = value;

    public void SetNameTextValue(string value) => NameValue = value;

    /// <summary>An empty field stands for the account's address, which its placeholder shows.</summary>
    public void SetEmailTextValue(string value) => EmailValue = value.Length > 0 ? value : AccountEmail ?? "";

    /// <summary>
    /// Gives one line for each key, and an empty string if there are no keys.
    /// </summary>
    public string GetRemoteConfigValues() =>
        string.Concat(RemoteConfigFetcher.GetKeys().Select(key => $"{key}: {RemoteConfigFetcher.GetStringValue(key)}\n"));

    protected override void SetAppSpecificValues()
    {
        Game = World.Platform.ProductName;
        AppID = BuildInfo.ApplicationName ?? "";
    }

    /// <summary>
    /// Fills the request it is given and returns that same object. A failure in any step is logged
    /// and thrown again, so the caller never gets a request back with only some of the files.
    /// </summary>
    protected override AppSupportSubmitRequest CreateAndAttachFilesToRequest(AppSupportSubmitRequest request)
    {
        try
        {
            // The marker text keeps the attachment present when there is no save, so the reader of
            // the request can tell.
            AttachText(request, "saveData", SaveManager.SaveCurrentDataToString() ?? "<No Save Data>");
            var backing = SaveManager.Backing;
            // An entry with 50 earned and 20 spent is written as "key: (+50, -20)". Null or empty
            // deltas add no file.
            if (backing.PendingInventoryDelta is { Count: > 0 } deltas)
                AttachText(
                    request,
                    "pendingDeltas.txt",
                    string.Join(", ", deltas.Select(static delta => $"{delta.Key}: (+{delta.Value.Earned}, -{delta.Value.Spent})"))
                );

            AttachIssueLogs(request);
            AttachNativeLogs(request);
            // The backing's ID is passed on only under a name that is not empty; a missing ID then
            // becomes an empty string.
            AttachIDsFile(
                request,
                customIds: backing.IdName is { Length: > 0 } idName
                    ? new Dictionary<string, string> { [idName] = backing.SavingId ?? "" }
                    : null
            );
            if (GetRemoteConfigValues() is var remoteConfig && !string.IsNullOrWhiteSpace(remoteConfig))
                AttachText(request, "remoteConfig.txt", remoteConfig);
            return request;
        }
        catch (Exception failure)
        {
            Log.E("Could not gather the data files for the support request.");
            Log.Ex(failure);
            throw;
        }
    }
}
