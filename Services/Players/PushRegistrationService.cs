/*
 * Ties each messaging token to one player and to a set of topics, as socket messages report them.
 * Receive first stores or moves the token and then applies the topic changes, since topic rows
 * refer to the token's row. Deleting a player removes the tokens and leaves the topics to the
 * cascade.
 */
namespace PDLX.Server.Players;

/// <summary>Remembers the messaging tokens of the players' devices, and the topics that each subscribes to.</summary>
public sealed class PushRegistrationService : ILocalService
{
    public string ID => "pushnotification";

    public void Configure(ServiceBuilder service)
    {
        service.Migrate(
            """
            CREATE TABLE push_tokens (token TEXT PRIMARY KEY, player TEXT NOT NULL);
            CREATE TABLE push_topics (token TEXT NOT NULL REFERENCES push_tokens ON DELETE CASCADE, topic TEXT NOT NULL, PRIMARY KEY (token, topic));
            """
        );
        service.Module(ID).OnMessage(Receive);
        service.OnPlayerDeleted(static (context, player) => context.Db.Execute($"DELETE FROM push_tokens WHERE player = {player}"));
    }

    /// <summary>A token belongs to the player of the connection, whichever user id the message names.</summary>
    private static void Receive(SocketRequest request)
    {
        var message = request.Body<Message>();
        // If a message carries both changes, only UpdateUserToken is applied.
        var change =
            message.UpdateUserToken ?? message.UpdateTopicSubscriptions ?? throw RefusalException.Invalid("The message changes nothing.");
        // Updating the row in place keeps its topics when a token moves to another player;
        // replacing it would delete the row they refer to.
        request.Db.Execute(
            $"INSERT INTO push_tokens VALUES ({change.Token}, {request.Player}) ON CONFLICT DO UPDATE SET player = excluded.player"
        );
        // Topics that are not named keep their state, and null changes none.
        foreach (var (topic, isSubscribed) in change.SubscriptionChanges ?? [])
        {
            if (isSubscribed)
                request.Db.Execute($"INSERT OR IGNORE INTO push_topics VALUES ({change.Token}, {topic})");
            else
                request.Db.Execute($"DELETE FROM push_topics WHERE token = {change.Token} AND topic = {topic}");
        }
    }

    private sealed record Message(Change? UpdateUserToken = null, Change? UpdateTopicSubscriptions = null);

    private sealed record Change(string Token, Dictionary<string, bool>? SubscriptionChanges = null);
}
