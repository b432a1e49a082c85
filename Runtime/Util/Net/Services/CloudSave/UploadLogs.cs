namespace Lattix.Util.Net.Services.CloudSave;

/// <summary>The saving and purchase logs since the last accepted upload, which the next upload carries.</summary>
internal static class UploadLogs
{
    private const int MaxLogsPayloadBytes = 512_000;

    private static readonly IssueType Category = new("HarvaneUploadLogs", MaxLogsPayloadBytes, logToCrashReport: false);

    public static void BeginCollecting()
    {
        IssueType.Saving.ForwardLogsTo = Category;
        IssueType.Purchases.ForwardLogsTo = Category;
    }

    /// <summary>Null when there are none, or when they cannot be read.</summary>
    public static string? Read()
    {
        try
        {
            var path = IssueManager.Instance.GetDeliverableFilePath(Category);
            IssueManager.Instance.CreateDeliverableFile(Category);
            var text = File.Exists(path) ? File.ReadAllText(path).TrimEnd() : "";
            File.Delete(path);
            return text is "" or "<No Content>" ? null : text;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.W($"The logs for the upload could not be read: {failure.Message}");
            return null;
        }
    }

    public static void Discard() => VornickDebug.Discard(Category, deleteFile: true);
}
