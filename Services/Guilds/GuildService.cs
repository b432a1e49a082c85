using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Chat;
using static Lattix.Kelvra.Guilds.Api.CohortisGuildAPIService;

namespace PDLX.Server.Guilds;

/// <summary>Keeps the guilds, which the game calls teams, and their players' profiles.</summary>
public sealed class GuildService : ILocalService
{
    public string ID => ServiceID;

    public void Configure(ServiceBuilder service)
    {
        // Joining posts a notice and a guild's record holds its points, so chat and leaderboards share this schema.
        service.Migrate(GuildProfiles.Schema + GuildDirectory.Schema + GuildUpkeep.Schema + ChallengeScores.Schema + ChatChannels.Schema);
        service.Migrate(ChatChannels.DropForeignReactions);

        service.Get(Endpoints.Login).Handle(ProfileRoutes.LogIn);
        service.Put(Endpoints.Player).Handle(ProfileRoutes.Update);
        service.Get(Endpoints.Players).Handle(ProfileRoutes.LookUp);
        service.Get(Endpoints.Guilds).Handle(GuildRoutes.Browse);
        service.Get(Endpoints.Guild).Handle(GuildRoutes.Find);
        service.Post(Endpoints.Guild).Handle(GuildRoutes.Create);
        service.Put($"{Endpoints.Guild}/{{guild}}").Handle(GuildRoutes.Edit);
        service.Put(Endpoints.Membership).Handle(MembershipRoutes.ChangeOwn);
        service.Put($"{Endpoints.Guild}/{{guild}}/applicant/{{player}}").Handle(MembershipRoutes.Decide);
        service.Put($"{Endpoints.Guild}/{{guild}}/member/{{player}}").Handle(MembershipRoutes.ChangeMember);

        // Nothing that the game sells carries perks.
        service.Get(Endpoints.PurchasePerks).Handle(static _ => new { purchasePerks = Array.Empty<object>() });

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
