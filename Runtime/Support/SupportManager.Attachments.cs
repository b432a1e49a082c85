using Lattix.Saving.Backings;
using Lattix.Startup;
using Lattix.Util.Device;
using Lattix.Util.Net.Services;

namespace Lattix.Support;

// The files that help to answer nearly every request.
public abstract partial class SupportManager
{
    /// <summary>All ids by which device and player may be known to the services, a line each.</summary>
    public static void AttachIDsFile(
        AppSupportSubmitRequest request,
        IAuthService? auth = null,
        IBackendInitialization? initialization = null,
        IReadOnlyDictionary<string, string>? customIds = null
    )
    {
        var ids = new OrderedDictionary<string, string?>();
        foreach (var (name, id) in customIds ?? new Dictionary<string, string>())
            ids[name] = id;
        if (auth is not null)
            ids["loginID"] = auth.UserId;
        if (initialization is not null)
            ids["backendInstallationID"] = initialization.InstallationID;
        if (SaveBacking.UserIDMismatchExpectedID is var expected && !string.IsNullOrWhiteSpace(expected))
            ids[nameof(SaveBacking.UserIDMismatchExpectedID)] = expected;

        var lines = DeviceUID.GetAllDeviceIDs().Select(id => $"{id.Key}:{id.Value}").Concat(ids.Select(id => $"{id.Key}:{id.Value}"));
        AttachText(request, "ids.txt", string.Join('\n', lines));
    }

    /// <summary>Readable copies of all logs of the device.</summary>
    public static void AttachIssueLogs(AppSupportSubmitRequest request)
    {
        foreach (var issue in IssueManager.Instance.GetIssues())
        {
            IssueManager.Instance.CreateDeliverableFile(issue);
            request.AddAttachmentFile(IssueManager.Instance.GetDeliverableFilePath(issue));
        }
    }

    public static void AttachNativeLogs(AppSupportSubmitRequest request)
    {
        if (NativeLogUtil.CollectLogMessages(null) is { Length: > 0 } log)
            AttachText(request, "nativeLogs.txt", log);
    }

    /// <summary>Writes the text to a file in the game's folder and adds that.</summary>
    public static void AttachText(AppSupportSubmitRequest request, string fileName, string text)
    {
        var path = Path.Combine(ApplicationUtils.PersistentDataPath, fileName);
        File.WriteAllText(path, text);
        request.AddAttachmentFile(path);
    }
}
