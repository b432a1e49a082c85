using Lattix.Startup;

namespace Lattix.Saving;

/// <summary>The secrets of the save formats that are not plain text. Changing one makes the saves written with it unreadable.</summary>
public sealed record SaveFormatSettings
{
    public const string Section = "saveFormats";

    /// <summary>Of the enciphered local storage; 15 printable characters.</summary>
    public required string PassPhrase { get; init; }

    /// <summary>The 16 bytes that the checksum of a legacy record begins with.</summary>
    public required byte[] LegacySecret1 { get; init; }

    /// <summary>The 16 bytes that it ends with.</summary>
    public required byte[] LegacySecret2 { get; init; }

    public static SaveFormatSettings Read() => DeploymentSettings.Read<SaveFormatSettings>(Section);
}
