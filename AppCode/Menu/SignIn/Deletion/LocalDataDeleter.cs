using Lattix.GameServices;
using Lattix.Saving;
using Lattix.Saving.Identities;
using Lattix.Support;
using Lattix.Util.Device;
using Lattix.Util.Net.Services;
using PDLX.SaveData;
using PDLX.StateMachine.App;
using Service = Lattix.GameServices.GameServices;

namespace PDLX.Menu.SignIn.Deletion;

/// <summary>Deletes the player's user, and then everything that this environment keeps on the device. The game can only quit afterwards.</summary>
public sealed class LocalDataDeleter(
    PDLXSaveManager saveManager,
    IAuthService authService,
    IEnumerable<IdentityProvider> identityProviders,
    AppStateMachine appStateMachine
)
{
    public async Task<DeleteAccountResult> DeleteLocalDataAsync()
    {
        var provider = identityProviders
            .Prepend(saveManager.CurrentSingleIdentityProvider)
            .Where(static provider => provider is { Authenticated: true })
            .OrderBy(static provider => provider!.IsAnonymous)
            .FirstOrDefault();
        SaveLog.Write($"Deleting the user with the identity provider {provider}");
        if (provider is null)
            Log.W("No authenticated identity provider was found, so the user is not deleted at the authentication service.");
        else if (await authService.DeleteUserAsync(provider) is var result and not DeleteAccountResult.Success)
            return result;

        appStateMachine.TransitionTo<ExitGameState>();
        saveManager.DisableSaving();
        saveManager.FullSaveReset();
        IssueManager.Instance.DisableLogging();
        Wipe();

        // Services write their files once more when the game quits.
        Skarnel.Instance.OnShutdown += Wipe;
        return DeleteAccountResult.Success;
    }

    /// <summary>Deletes what is in the folder, as far as it can. The folder itself stays, because the running game still holds it. Links are removed, never followed.</summary>
    public static void DeleteDirectory(string path)
    {
        var folder = new DirectoryInfo(path);
        if (IsShared(folder))
            Log.E($"Refusing to empty {folder.FullName}, which is not the game's own folder.");
        else if (folder.Exists)
            DeleteContents(folder);
    }

    private static void Wipe()
    {
        World.Current.Preferences.DeleteAll();
        DeleteDirectory(ApplicationUtils.PersistentDataPath);
        DeleteDirectory(ApplicationUtils.TemporaryCachePath);

        // The game service's account stays, but may not replace the next game by its own without being asked.
        Service.ExplicitlyDontLogIn = true;
    }

    private static bool IsShared(DirectoryInfo folder) =>
        folder.Parent is null
        || ((string[])[Path.GetTempPath(), Environment.GetFolderPath(Environment.SpecialFolder.UserProfile)]).Any(shared =>
            shared.Length > 0 && Path.GetRelativePath(shared, folder.FullName) == "."
        );

    private static void DeleteContents(DirectoryInfo folder)
    {
        // The game service's account belongs to the platform, which outlives the data of its apps.
        foreach (var entry in folder.GetFileSystemInfos().Where(static entry => entry.Name != LocalSocialPlatform.FileName))
        {
            try
            {
                if (entry is DirectoryInfo { LinkTarget: null } subfolder)
                    DeleteContents(subfolder);
                entry.Delete();
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                Log.E($"failed to delete path: {entry.FullName} \n {failure}");
            }
        }
    }
}
