using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Chat;

namespace PDLX.Server.Guilds;

/// <summary>Keeps the guilds, which the game calls teams, and their players' profiles.</summary>
public sealed class GuildService : ILocalService
{
    public string ID => CohortisGuildAPIService.ServiceID;

    public void Configure(ServiceBuilder service)
    {
        // Joining posts a notice and a guild's record holds its points, so chat and leaderboards share this schema.
        service.Migrate(GuildProfiles.Schema + GuildDirectory.Schema + GuildUpkeep.Schema + ChallengeScores.Schema + ChatChannels.Schema);
        service.Migrate(ChatChannels.DropForeignReactions);

        service.Get("login").Handle(ProfileRoutes.LogIn);
        service.Put("player").Handle(ProfileRoutes.Update);
        service.Get("players").Handle(ProfileRoutes.LookUp);
        service.Get("guilds").Handle(GuildRoutes.Browse);
        service.Get("guild").Handle(GuildRoutes.Find);
        service.Post("guild").Handle(GuildRoutes.Create);
        service.Put("guild/{guild}").Handle(GuildRoutes.Edit);
        service.Put("player/guild").Handle(MembershipRoutes.ChangeOwn);
        service.Put("guild/{guild}/applicant/{player}").Handle(MembershipRoutes.Decide);
        service.Put("guild/{guild}/member/{player}").Handle(MembershipRoutes.ChangeMember);

        // Nothing that the game sells carries perks.
        service.Get("purchaseperks").Handle(static _ => new { purchasePerks = Array.Empty<object>() });

        service.Module(GuildWebSocketMessenger.ModuleID).OnAuthenticate(Greet);
        service.Every(GuildUpkeep.Interval, "upkeep", GuildUpkeep.Run, catchUpLimit: 1);
        service.OnPlayerDeleted(Erase);
    }

    private static object Greet(SocketRequest request)
    {
        // The game may have missed changes while it was not connected.
        request.Reply(new { guildModified = true });
        return new { status = new { serviceEnabled = "guild" } };
    }

    private static void Erase(ServiceContext context, string player)
    {
        if (context.FindProfile(player) is { Guild: { } guild } member)
            context.Remove(guild, member, GuildModifyingChatMessageContent.MessageTypeLeft);
        context.Db.Execute($"DELETE FROM guild_players WHERE id = {player}");
    }
}
