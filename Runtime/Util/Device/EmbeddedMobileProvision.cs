/*
 * Cuts the XML property list out of the profile's text and turns it into an object. Read finds the
 * file and passes its text to the other overload, which isolates and parses the list; FromMap then
 * fills the properties. A missing file, a missing list or a parsing failure gives null instead of
 * an exception.
 */
using System.Text;
using Engine.Json;
using Lattix.Util.Collections;
using Lattix.Util.Json;

namespace Lattix.Util.Device;

/// <summary>The provisioning profile that a package for Apple's devices carries: who may run it, and until when.</summary>
public sealed class EmbeddedMobileProvision
{
    /// <summary>
    /// Left open because the tag may carry attributes.
    /// </summary>
    private const string PlistStart = "<plist";
    private const string PlistEnd = "</plist>";

    /// <summary>
    /// The file lies beside the shipped assets folder. The trailing separator has to go first: for
    /// "/App/Data/" GetDirectoryName would give "/App/Data", not "/App".
    /// </summary>
    public static string PathToFile =>
        Path.Combine(
            Path.GetDirectoryName(Path.TrimEndingDirectorySeparator(World.Current.Platform.ShippedAssetsPath)) ?? "",
            "embedded.mobileprovision"
        );

    public static bool Exists => File.Exists(PathToFile);

    // The names are those of the profile.

    public string AppIDName { get; set; } = "";

    public string[] ApplicationIdentifierPrefix { get; set; } = [];

    public DateTime CreationDate { get; set; }

    public string[] Platform { get; set; } = [];

    public bool IsXcodeManaged { get; set; }

    [NotSerialized]
    public byte[][] DeveloperCertificates { get; set; } = [];

    public EntitlementsContainer Entitlements { get; set; } = new();

    public DateTime ExpirationDate { get; set; }

    public string Name { get; set; } = "";

    public string[] TeamIdentifier { get; set; } = [];

    public string TeamName { get; set; } = "";

    public int TimeToLive { get; set; }

    public string UUID { get; set; } = "";

    public int Version { get; set; }

    /// <summary>Null when the package has none that can be read.</summary>
    public static EmbeddedMobileProvision? Read()
    {
        if (Exists)
            return Read(File.ReadAllText(PathToFile));

        EngineLog.Error($"Embedded mobile provision does not exist at {PathToFile}");
        return null;
    }

    /// <param name="allData">May hold other things around the property list, such as its signature.</param>
    public static EmbeddedMobileProvision? Read(string allData)
    {
        var start = allData.IndexOf(PlistStart, StringComparison.Ordinal);
        var end = allData.IndexOf(PlistEnd, StringComparison.Ordinal);
        // Covers a missing end tag too: end is then -1, which no valid start is below.
        if (start < 0 || start >= end)
            return null;

        try
        {
            // The slice must include the end tag, or the XML would be incomplete. With end at 4000
            // it stops before 4008.
            using var list = new MemoryStream(Encoding.UTF8.GetBytes(allData[start..(end + PlistEnd.Length)]));
            return FromMap((JsonMap)new XmlPropertyList(list).Root!);
        }
        catch (Exception failure)
        {
            Log.Ex(failure);
            return null;
        }
    }

    private static EmbeddedMobileProvision FromMap(JsonMap profile)
    {
        var entitlements = (JsonMap)profile.GetChildDictionary(nameof(Entitlements));
        // The matching keys are copied to an array first, because the loop adds and removes
        // entries of the same map.
        foreach (var key in entitlements.Keys.Where(key => key.AsSpan().ContainsAny('.', '-')).ToArray())
        {
            // C# names can't hold points or dashes, so "com.apple.developer.team-identifier"
            // becomes com_apple_developer_team_identifier. This has to happen before Overwrite
            // reads the profile.
            entitlements[key.Replace('.', '_').Replace('-', '_')] = entitlements[key];
            entitlements.Remove(key);
        }

        var provision = new EmbeddedMobileProvision();
        JsonRecord.Overwrite(provision, profile);
        // Dates and certificates are set after Overwrite, so these values are the ones that
        // remain. The property names serve as keys into the profile, so renaming a property
        // changes what is looked up.
        provision.CreationDate = profile.GetDateTime(nameof(CreationDate), default, default);
        provision.ExpirationDate = profile.GetDateTime(nameof(ExpirationDate), default, default);
        // Entries that aren't byte arrays are skipped, and a missing list gives an empty array.
        provision.DeveloperCertificates = [.. profile.GetList(nameof(DeveloperCertificates))?.OfType<byte[]>() ?? []];
        return provision;
    }

    /// <summary>What the system lets the program do. Points and dashes of the profile's names are underscores here.</summary>
    public sealed class EntitlementsContainer
    {
        /// <summary>
        /// These names have to equal the profile's keys after FromMap has replaced their points and
        /// dashes.
        /// </summary>
        public string application_identifier { get; set; } = "";

        public string[] keychain_access_groups { get; set; } = [];

        public bool get_task_allow { get; set; }

        public string com_apple_developer_team_identifier { get; set; } = "";

        public string aps_environment { get; set; } = "";
    }
}
