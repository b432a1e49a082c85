/*
 * Collects the contents of a support request step by step and holds them for AppSupportClient. The
 * With methods change this object and return it, so calls can be chained and a later call replaces
 * an earlier value; WithDefaultValues therefore belongs before calls that are to override its
 * facts. Email, name, subject and message are cut to their limits here, while other values are
 * kept as given. Attachments are noted only by path; the class neither opens them nor checks that
 * they exist.
 */
using Lattix.GameData;
using Lattix.IDs;
using Lattix.Util.Device;
using Lattix.Util.Text;

namespace Lattix.Support;

/// <summary>What a player tells the support, with the facts and files that help to answer.</summary>
public sealed class AppSupportSubmitRequest
{
    public const int MaxSubjectLength = 120;
    /// <summary>
    /// SupportManager checks the form against this limit and the two below and asks the player to
    /// shorten the text, so what is typed there arrives uncut.
    /// </summary>
    public const int MaxMessageLength = 50_000;
    public const int MaxNameLength = 250;
    public const int MaxEmailLength = 250;

    /// <summary>
    /// No two paths in it end in the same file name; AddAttachmentFile sees to that.
    /// </summary>
    private readonly List<string> attachmentFilePaths = [];

    public string? Email { get; private set; }

    public string? Name { get; private set; }

    public string? Game { get; private set; }

    public string? AppVersion { get; private set; }

    public string? Device { get; private set; }

    public string? OSVersion { get; private set; }

    public string? Subject { get; private set; }

    public string? Message { get; private set; }

    public string? BackendAuthID { get; private set; }

    public string? VornickDeviceID { get; private set; }

    public string? VornickGlobalID { get; private set; }

    public string? DeviceID { get; private set; }

    public string? AdID { get; private set; }

    public string? LoginID { get; private set; }

    public string? RemoteRevision { get; private set; }

    /// <summary>
    /// A view of the live list, so files added later show up in it.
    /// </summary>
    public IReadOnlyList<string> AttachmentFilePaths => attachmentFilePaths;

    /// <summary>Takes over what game and device know by themselves.</summary>
    public AppSupportSubmitRequest WithDefaultValues(string? backendAuthID)
    {
        var platform = World.Current.Platform;
        // Version 1.4.0 with build number 512 gives "1.4.0 (512)".
        AppVersion = $"{platform.AppVersion} ({BuildInfo.BuildNumber})";
        Device = platform.DeviceModel;
        OSVersion = ApplicationUtils.OSVersion;
        BackendAuthID = backendAuthID;
        VornickDeviceID = VornickIDs.VornickDeviceID;
        VornickGlobalID = VornickIDs.VornickGlobalID;
        DeviceID = DeviceUID.GetStandardDeviceID();
        AdID = PlatformUtil.GetAdID();
        return this;
    }

    public AppSupportSubmitRequest WithEmail(string? email)
    {
        Email = email.MaxSubstring(MaxEmailLength);
        return this;
    }

    public AppSupportSubmitRequest WithName(string? name)
    {
        Name = name.MaxSubstring(MaxNameLength);
        return this;
    }

    public AppSupportSubmitRequest WithGame(string? game)
    {
        Game = game;
        return this;
    }

    public AppSupportSubmitRequest WithAppVersion(string? appVersion)
    {
        AppVersion = appVersion;
        return this;
    }

    public AppSupportSubmitRequest WithDevice(string? device)
    {
        Device = device;
        return this;
    }

    public AppSupportSubmitRequest WithOsVersion(string? osVersion)
    {
        OSVersion = osVersion;
        return this;
    }

    /// <summary>A long subject ends after its last whole word.</summary>
    public AppSupportSubmitRequest WithSubject(string subject)
    {
        // Trimmed first, so that blanks at the ends do not count towards the limit and the text
        // cannot begin with one.
        Subject = subject.Trim();
        if (Subject.Length <= MaxSubjectLength)
            return this;

        var cut = Subject[..MaxSubjectLength];
        // If the last blank among the first 120 characters is at index 115, characters 0 to 114
        // remain. Line breaks count as blanks, too. A single word longer than the limit has no
        // blank and is cut at 120.
        var lastBlank = Array.FindLastIndex(cut.ToCharArray(), char.IsWhiteSpace);
        Subject = lastBlank < 0 ? cut : cut[..lastBlank].TrimEnd();
        return this;
    }

    public AppSupportSubmitRequest WithMessage(string? message)
    {
        Message = message.MaxSubstring(MaxMessageLength);
        return this;
    }

    public AppSupportSubmitRequest WithDeviceID(string? deviceID)
    {
        DeviceID = deviceID;
        return this;
    }

    public AppSupportSubmitRequest WithAdID(string? adID)
    {
        AdID = adID;
        return this;
    }

    public AppSupportSubmitRequest WithLoginID(string? loginID)
    {
        LoginID = loginID;
        return this;
    }

    public AppSupportSubmitRequest WithRemoteRevision(string? remoteRevision)
    {
        RemoteRevision = remoteRevision;
        return this;
    }

    /// <summary>The service tells attachments apart by their names, so a second file of the same name is left out.</summary>
    public AppSupportSubmitRequest AddAttachmentFile(string pathToFile)
    {
        if (GetAttachmentFile(Path.GetFileName(pathToFile)) is null)
            attachmentFilePaths.Add(pathToFile);
        return this;
    }

    /// <summary>
    /// Serves both to detect duplicates and to find the path for a name that the service sends
    /// back. The comparison respects case, and an unknown name gives null.
    /// </summary>
    public string? GetAttachmentFile(string attachmentName) => attachmentFilePaths.Find(path => Path.GetFileName(path) == attachmentName);
}
