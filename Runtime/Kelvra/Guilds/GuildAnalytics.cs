/*
 * Builds the name and parameters of guild events and passes them through Send to AnalyticsManager,
 * addressed to the backend and attribution targets together. It keeps no state.
 */
using Engine.Json;
using Lattix.Analytics;

namespace Lattix.Kelvra.Guilds;

/// <summary>The analytics events of guilds.</summary>
public static class GuildAnalytics
{
    public static void GuildCreated(string guildID) => Send("Guild Created", new() { ["guildID"] = guildID });

    public static void GuildJoined(string guildID, bool isPrivate, JsonMap? additionalAnalyticsValues)
    {
        var parameters = new JsonMap { ["guildID"] = guildID, ["isPrivate"] = isPrivate };
        // The caller's values are written last, so an entry named guildID or isPrivate replaces
        // the one set above. Null adds nothing.
        foreach (var (key, value) in additionalAnalyticsValues ?? [])
            parameters[key] = value;
        Send("Guild Joined", parameters);
    }

    public static void GuildChallengePointsEarned(int pointsEarned, bool didContribute) =>
        Send(
            "Guild Challenge Points Earned",
            new() { ["guildChallengePointsEarned"] = pointsEarned, ["didContributeGuildChallengePoints"] = didContribute }
        );

    private static void Send(string eventName, JsonMap parameters) =>
        AnalyticsManager.LogEvent(new EventParameters(AnalyticsTarget.Backend | AnalyticsTarget.Attribution, eventName, parameters));
}
