/*
 * Holds granted rewards and prepared saves until the game has taken them. A grant is stored and
 * pushed at once; what is not acknowledged is sent again whenever a socket authenticates. Over
 * HTTP the game instead fetches totals per type, and the same endpoint hands out a recovered save
 * when it is given a recovery key in place of the player's ID.
 */
using System.Text.Json.Nodes;
using Lattix.Util.Net.Services.Rewards;
using PDLX.Server.Identity;

namespace PDLX.Server.Rewards;

/// <summary>Keeps what the support has prepared for players, rewards and recovered saves, until their game fetches it.</summary>
public sealed class RewardsService : ILocalService
{
    public string ID => AppRewardsAPIClient.ServiceID;

    /// <param name="type">A currency's name or an item's ID.</param>
    public static void Grant(ServiceContext context, string player, string type, int amount)
    {
        // The generated id has to come back from the insert, because the game acknowledges rewards
        // by it. The row stays if no device is connected, and SendWaiting delivers it later.
        var reward = context.Db.Find<Reward>(
            $"INSERT INTO rewards (player, type, amount) VALUES ({player}, {type}, {amount}) RETURNING id, type, amount"
        );
        context.Push(player, UserRewardsWebSocketMessenger.ModuleID, new { reward });
    }

    /// <summary>Stores a save record. Whoever knows the returned key can download it.</summary>
    public static string PrepareRecovery(ServiceContext context, string recordJson)
    {
        var key = Secrets.CreateID();
        // Only the digest is stored, so the key cannot be looked up later and the caller must pass
        // on the returned one. FetchRecovery finds the record by digesting what it is sent.
        context.Db.Execute($"INSERT INTO recoveries VALUES ({Secrets.Digest(key)}, {recordJson})");
        return key;
    }

    public void Configure(ServiceBuilder service)
    {
        service.Migrate(
            "CREATE TABLE rewards (id INTEGER PRIMARY KEY AUTOINCREMENT, player TEXT NOT NULL, type TEXT NOT NULL, amount INTEGER NOT NULL)"
        );
        service.Migrate("CREATE TABLE recoveries (key_digest TEXT PRIMARY KEY, record TEXT NOT NULL)");
        service.Get(AppRewardsAPIClient.GetAppRewardsEndpoint).Handle(Fetch);
        service.Module(UserRewardsWebSocketMessenger.ModuleID).OnAuthenticate(SendWaiting).OnMessage(Acknowledge);
        service.OnPlayerDeleted(DeleteAll);
    }

    private static object Fetch(ServiceRequest request)
    {
        // Anything but the caller's own ID is tried as a recovery key; an unknown one is refused
        // with status 403.
        if (request.Query("userID") is var key && key != request.Player)
            return FetchRecovery(request, Secrets.Digest(key));

        // Grants of one type are added up: 50 and 70 of the same currency arrive as a single 120.
        var rewards = request.Db.Query<(string, long)>(
            $"SELECT type, sum(amount) FROM rewards WHERE player = {request.Player} GROUP BY type"
        );
        // The parameter is required even for a mere look: without it the request is refused.
        if (request.Query<bool>("consume"))
            DeleteAll(request, request.Player);
        return new { Rewards = rewards.ToDictionary() };
    }

    private static object FetchRecovery(ServiceRequest request, string keyDigest)
    {
        var record =
            request.Db.Find<string>($"SELECT record FROM recoveries WHERE key_digest = {keyDigest}")
            ?? throw RefusalException.Forbidden("These are another player's rewards.");
        if (request.Query<bool>("consume"))
            request.Db.Execute($"DELETE FROM recoveries WHERE key_digest = {keyDigest}");
        return new { Rewards = JsonNode.Parse(record) };
    }

    private static object? SendWaiting(SocketRequest request)
    {
        // Ascending order matters, because an acknowledgement covers all lower ids too.
        foreach (
            var reward in request.Db.Query<Reward>($"SELECT id, type, amount FROM rewards WHERE player = {request.Player} ORDER BY id")
        )
            request.Reply(new { reward });
        return null;
    }

    /// <summary>
    /// With rewards 3, 5 and 8 waiting, acknowledging 5 deletes 3 and 5 and leaves 8. Ids are
    /// shared by all players, so the player must be part of the condition.
    /// </summary>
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
