using Engine.Json;
using Lattix.Kelvra.Guilds.Api;

namespace Lattix.Kelvra.Guilds.Players;

/// <summary>Somebody whom the guild service knows.</summary>
public interface IAccount
{
    JsonMap? SummaryPlayerData { get; }

    string Name { get; }

    string AuthUserId { get; }

    bool IsLocalPlayer { get; }
}

/// <summary>A member of a guild, or an applicant.</summary>
public interface IPlayer : IAccount
{
    /// <summary>This device has kicked the player.</summary>
    event Action<IPlayer>? Kicked;

    event Action<IPlayer>? RankChanged;

    event Action<IPlayer>? SummaryDataChanged;

    event Action<IPlayer>? NameChanged;

    /// <summary>A refresh no longer lists the player.</summary>
    event Action<IPlayer>? RemovedRemotely;

    GuildMemberRank MemberRank { get; }

    /// <summary>In UTC.</summary>
    DateTime JoinedTime { get; }

    Guild? Guild { get; }

    GuildPlayerData PlayerData { get; }

    bool HasPlayerSummary { get; }

    void Update(GuildPlayerData data);

    Task ChangeRankAsync(GuildMemberRank newRank);

    Task KickAsync();

    void ReportRemovedRemotely();
}

/// <summary>The player of this device as a member, with the rights of their rank.</summary>
public interface ILocalPlayer : IPlayer
{
    bool CanAdministrate { get; }

    /// <summary>Steps down to admin, because another member has become the owner.</summary>
    void ReleaseOwnership();

    bool CanChangeRank(IPlayer target, bool up);

    bool CanKick(IPlayer target);

    void Update(GuildPlayerData memberData, Guild guild);
}
