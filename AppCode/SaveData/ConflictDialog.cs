using Engine.Text;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.Device;
using Lattix.Util.Notifications;

namespace PDLX.SaveData;

/// <summary>Asks the player whether to keep the device's save or the cloud's, and shows a wait message until the choice is applied.</summary>
internal sealed class ConflictDialog(
    SaveManager saveManager,
    NotificationCenter notificationCenter,
    MessageQueueManager messages,
    IWaitMessageHandler waitMessages
)
{
    private const string Title = "Synchronizing Data";

    private readonly HashSet<string?> shownKeys = [];

    public async Task AskAsync(MainData local, MainData remote, string? resolutionKey)
    {
        if (!shownKeys.Add(resolutionKey))
        {
            SaveLog.Write($"already showing conflict dialog for (resolutionKey:{resolutionKey})");
            return;
        }

        SaveLog.Write($"showing conflict dialog: (resolutionKey:{resolutionKey})");
        notificationCenter.PostNotification(AbstractSaveManager.ConflictSceneWillDisplayNotification, saveManager);
        var queue = messages.SystemMessages;
        var text = $"Data conflict. Choose which data to keep.\n\nLocal: {Summarize(local)}\n\nRemote: {Summarize(remote)}\n\n";
        var choice = queue.QueueMessageAsync(text, Title, yes: "Local", no: "Remote");
        var wait = queue.QueueMessage(waitMessages.CreateWaitMessage("Please wait...", Title, cancelable: false));
        try
        {
            await saveManager.ResolveAsync(useRemoteData: (await choice).Result == DialogResult.No, resolutionKey, manualResolution: true);
        }
        finally
        {
            queue.Remove(wait);
            shownKeys.Remove(resolutionKey);
        }
    }

    /// <summary>The name comes from another device, so it must not be read as rich text.</summary>
    private static string Summarize(MainData record)
    {
        var savedAt = TimeZoneInfo.ConvertTimeFromUtc(record.Metadata.SaveDate, World.Time.LocalTimeZone);
        return $"{savedAt.ToString("g", MobileCurrentRegion.GetCurrentCulture())} {Markup.Escape(record.Metadata.SavingDeviceName)}";
    }
}
