using Lattix.Util.Net.Services.Rewards;

namespace PDLX.Server.Rewards;

/// <summary>Keeps the rewards that the support grants, until the player's game acknowledges or consumes them.</summary>
public sealed class RewardsService : ILocalService
{
    public string ID => AppRewardsAPIClient.ServiceID;

    /// <param name="type">A currency's name or an item's ID.</param>
    public static void Grant(ServiceContext context, string player, string type, int amount)
    {
        var reward = context.Db.Find<Reward>(
            $"INSERT INTO rewards (player, type, amount) VALUES ({player}, {type}, {amount}) RETURNING id, type, amount"
        );
        context.Push(player, UserRewardsWebSocketMessenger.ModuleID, new { reward });
    }

    public void Configure(ServiceBuilder service)
    {
        service.Migrate(
            "CREATE TABLE rewards (id INTEGER PRIMARY KEY AUTOINCREMENT, player TEXT NOT NULL, type TEXT NOT NULL, amount INTEGER NOT NULL)"
        );
        service.Get(AppRewardsAPIClient.GetAppRewardsEndpoint).Handle(Fetch);
        service.Module(UserRewardsWebSocketMessenger.ModuleID).OnAuthenticate(SendWaiting).OnMessage(Acknowledge);
        service.OnPlayerDeleted(DeleteAll);
    }

    private static object Fetch(ServiceRequest request)
    {
        if (request.Query("userID") != request.Player)
            throw RefusalException.Forbidden("These are another player's rewards.");

        var rewards = request.Db.Query<(string, long)>(
            $"SELECT type, sum(amount) FROM rewards WHERE player = {request.Player} GROUP BY type"
        );
        if (request.Query<bool>("consume"))
            DeleteAll(request, request.Player);
        return new { Rewards = rewards.ToDictionary() };
    }

    private static object? SendWaiting(SocketRequest request)
    {
        foreach (
            var reward in request.Db.Query<Reward>($"SELECT id, type, amount FROM rewards WHERE player = {request.Player} ORDER BY id")
        )
            request.Reply(new { reward });
        return null;
    }

    private static void Acknowledge(SocketRequest request) =>
        request.Db.Execute(
            $"DELETE FROM rewards WHERE player = {request.Player} AND id <= {request.Body<Acknowledgement>().RewardReceived.Id}"
        );

    private static void DeleteAll(ServiceContext context, string player) =>
        context.Db.Execute($"DELETE FROM rewards WHERE player = {player}");

    private sealed record Reward(long Id, string Type, int Amount);

    private sealed record Acknowledgement(Received RewardReceived);

    private sealed record Received(long Id);
}
