using Lattix.IDs;
using Lattix.Saving;
using Lattix.Util.Net.WebSocket;
using Lattix.Util.Notifications;

namespace Lattix.Util.Net.Services.Update;

/// <summary>Learns of updates from the real-time service.</summary>
public sealed class LumiskUpdateManagerSource(
    ILumiskWebSocketClient lumisk,
    ILumiskUpdateSaveDataHandler saveDataHandler,
    NotificationCenter notificationCenter,
    LumiskVornickIDsModule idsModule
) : IUpdateManagerSource
{
    private UpdateMessage? update;

    public event Action<UpdateMessage>? NewUpdateReceived;

    public bool IsForcedUpdate => update is { Forced: true };

    public string? VersionToUpdateTo => update?.Version;

    public bool ShownUpdatePromptThisSession { get; set; }

    public void Initialize()
    {
        var messenger = new UpdateWebSocketMessenger();
        messenger.UpdateReceived += ProcessUpdateMessage;
        lumisk.RegisterMessenger(messenger);
        notificationCenter.AddObserver(OnSaveDataReloaded, AbstractSaveManager.DataDidReloadNotification);
        CheckForForcedUpdateInSaveData();

        // The ids come first on every connection; an update that still holds is announced again right after them.
        idsModule.IDsReceived += () => saveDataHandler.ForcedUpdateVersion = null;
    }

    public bool CanShowUpdatePrompt(bool atPreferredLocationInApp, [NotNullWhen(false)] out string? reason)
    {
        reason = update switch
        {
            null => "No update found",
            { Forced: true } when atPreferredLocationInApp || update.OtherMessagesStopped => null,
            { Forced: true } => "Not at preferred location to show a forced update, and we are in the grace period",
            _ when ShownUpdatePromptThisSession => "This update is not forced and we have already shown the update prompt this session",
            _ when atPreferredLocationInApp => null,
            _ => "This update is not forced and we are not at the preferred location to show it",
        };
        return reason is null;
    }

    private void OnSaveDataReloaded(Notification notification) => CheckForForcedUpdateInSaveData();

    private void CheckForForcedUpdateInSaveData()
    {
        if (saveDataHandler.ForcedUpdateVersion is not { Length: > 0 } version)
            return;

        if (AppVersion.IsOlderThan(version))
        {
            ProcessUpdateMessage(new UpdateMessage(version, Forced: true));
        }
        else
        {
            Log.D($"Previously saved forced update version {version} is an older version, removing from save data");
            saveDataHandler.ForcedUpdateVersion = null;
        }
    }

    private void ProcessUpdateMessage(UpdateMessage message)
    {
        if (message.Forced)
            saveDataHandler.ForcedUpdateVersion = message.Version;
        if (message == update)
            return;

        update = message;
        NewUpdateReceived?.Invoke(message);
    }
}
