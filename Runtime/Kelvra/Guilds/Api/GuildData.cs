using System.ComponentModel.DataAnnotations;
using Engine.Json;
using Lattix.Saving.Serialization;

namespace Lattix.Kelvra.Guilds.Api;

/// <summary>One guild as the service describes it, under the service's names.</summary>
public sealed class GuildData
{
    public const int MaxNameLength = 48;

    public string guildID { get; set; } = "";

    [MaxLength(MaxNameLength)]
    public string name { get; set; } = "";

    /// <summary>The code by which a player finds the guild directly.</summary>
    public string guildKey { get; set; } = "";

    public int memberCount { get; set; }

    public int capacity { get; set; }

    /// <summary>Joining an open guild makes a member at once; joining a closed one files a request.</summary>
    public bool isOpen { get; set; }

    /// <summary>The game's own settings of the guild.</summary>
    public JsonMap metadata { get; set; } = [];

    public GuildStatsData? stats { get; set; }

    public int tournamentSkillRating { get; set; }

    public int memberMaxInactiveDays { get; set; }

    public List<GuildPlayerData> members { get; set; } = [];

    public List<GuildPlayerData> applicants { get; set; } = [];

    /// <summary>Gives the target the order and membership of the new list. A player who stays keeps the same record object.</summary>
    public static void ReadMembers(List<GuildPlayerData>? newList, List<GuildPlayerData> target)
    {
        if (newList is null || newList == target)
            return;

        var known = target.DistinctBy(static player => player.authUserID).ToDictionary(static player => player.authUserID);
        var incoming = newList.DistinctBy(static player => player.authUserID).ToList();
        target.Clear();
        target.AddRange(incoming.Select(player => known.GetValueOrDefault(player.authUserID, player)));

        // Merging raises events, whose handlers should find the list complete.
        foreach (var player in incoming)
            known.GetValueOrDefault(player.authUserID)?.MergeWith(player);
    }

    /// <param name="forceUpdateMembers">Without it, members and applicants are taken only into a list that is still empty.</param>
    public void Update(GuildData newData, bool forceUpdateMembers)
    {
        guildID = newData.guildID;
        name = newData.name;
        memberCount = newData.memberCount;
        capacity = newData.capacity;
        isOpen = newData.isOpen;
        guildKey = newData.guildKey;
        metadata = newData.metadata;
        tournamentSkillRating = newData.tournamentSkillRating;
        memberMaxInactiveDays = newData.memberMaxInactiveDays;
        stats = newData.stats ?? stats;

        if (forceUpdateMembers || members.Count == 0)
            ReadMembers(newData.members, members);
        if (forceUpdateMembers || applicants.Count == 0)
            ReadMembers(newData.applicants, applicants);
    }

    public override int GetHashCode() => guildID.GetHashCode(StringComparison.Ordinal);

    public override string ToString() => ReflectionSerializer.SerializeToJSON(this, allDataOptional: true);
}

/// <summary>The guild's experience and its standing in the recurring challenge.</summary>
public sealed class GuildStatsData
{
    /// <summary>The number of the current challenge.</summary>
    public int leaderboardVersion { get; set; }

    public int currentChallengePoints { get; set; }

    public int lastChallengePoints { get; set; }

    /// <summary>The end of the current challenge.</summary>
    public DateTime nextResetDateTime { get; set; }

    public int guildExperience { get; set; }
}
