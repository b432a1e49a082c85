using Lattix.Kelvra.Guilds.Api;
using PDLX.Kit;

namespace PDLX.Menu.Teams.Members;

/// <summary>The colour of each rank, on tiles, in the details and in the chat.</summary>
internal static class RankColors
{
    public static Color Of(GuildMemberRank rank) =>
        rank switch
        {
            GuildMemberRank.Owner => Palette.Amber,
            GuildMemberRank.Admin => Color.FromHex(0xFF6A4D),
            GuildMemberRank.MVP => Color.FromHex(0x8FA8FF),
            _ => Palette.Steel,
        };
}
