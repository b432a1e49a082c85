using System.Text.Json.Nodes;
using PDLX.Shared;

namespace PDLX.Server.Guilds;

/// <summary>A row of the guilds table.</summary>
internal sealed record StoredGuild(
    string ID,
    string Key,
    string Name,
    bool IsOpen,
    JsonObject Metadata,
    int MaxInactiveDays,
    int Experience
)
{
    /// <summary>The member limit of the highest level that the guild has reached.</summary>
    public int Capacity
    {
        get
        {
            var needed = 0;
            return TeamLevelTable.Rows.TakeWhile(level => (needed += level.Experience) <= Experience).Last().PlayerCap;
        }
    }
}
