/*
 * Carries the settings that a request wants for a guild, and validates them through Checked, whose
 * result is what should be stored.
 */
using System.Text.Json.Nodes;
using Lattix.Kelvra.Guilds.Api;

namespace PDLX.Server.Guilds;

/// <summary>What a guild's owner and admins decide.</summary>
/// <param name="MemberMaxInactiveDays">Members who stay away longer are removed; 0 or less keeps them.</param>
public sealed record GuildSettings(string Name, bool IsOpen = false, JsonObject? Metadata = null, int MemberMaxInactiveDays = 0)
{
    private const int MaxMetadataLength = 8 * 1024;

    internal GuildSettings Checked()
    {
        if (Name.Length > GuildData.MaxNameLength)
            throw new RefusalException(
                CohortisReasonCodes.GuildNameTooLong,
                $"A team's name has at most {GuildData.MaxNameLength} characters"
            );
        // Missing metadata passes, because comparing a null length yields false. The length was
        // tested above so that a long name gets its own reason code.
        if (!ShownText.IsFit(Name, GuildData.MaxNameLength) || Metadata?.ToJsonString().Length > MaxMetadataLength)
            throw RefusalException.Invalid("The name is blank or has control characters, or the metadata is too large.");

        // The copy has an empty object for missing metadata, so callers never store null.
        return this with
        {
            Metadata = Metadata ?? [],
        };
    }
}
