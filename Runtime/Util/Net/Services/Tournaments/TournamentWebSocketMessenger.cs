using Engine.Json;
using Lattix.Saving.Serialization;
using Lattix.Util.Collections;
using Lattix.Util.Json;
using Lattix.Util.Net.WebSocket;

namespace Lattix.Util.Net.Services.Tournaments;

/// <summary>Turns the tournament module's traffic into events. The dates of the tournaments that arrive here stay texts.</summary>
public sealed class TournamentWebSocketMessenger<TTournamentInfo, TScore> : IWebSocketMessenger
    where TTournamentInfo : TournamentInfo
{
    public const string TournamentsKey = "tournaments";
    public const string TournamentUpdateKey = "tournamentUpdate";
    public const string TournamentRegistrationKey = "tournamentRegistration";
    public const string ScoresSubmittedKey = "scoresSubmitted";

    public event Action<TTournamentInfo[]>? TournamentsConfigReceived;

    /// <summary>Never raised: the service's configuration carries no leaderboard.</summary>
    public event Action<TournamentLeaderboard<TScore>>? LeaderboardsConfigReceived
    {
        add { }
        remove { }
    }

    /// <summary>With the names of the fields that the update carries.</summary>
    public event Action<TournamentUpdateMessage<TTournamentInfo>, IReadOnlySet<string>>? TournamentUpdateReceived;

    public event Action<TournamentRegistrationMessage>? TournamentRegistrationMessageReceived;

    /// <summary>By tournament id.</summary>
    public event Action<IReadOnlyDictionary<string, LeaderboardUpdateEntry>>? ScoresSubmittedMessageReceived;

    public string MessengerID => TolvikTournamentAPIService.ServiceID;

    public void ConfigReceived(JsonMap? config)
    {
        if (
            config?.GetList(TournamentsKey) is [_, ..]
            && Decode<GetTournamentsResponse<TTournamentInfo>>(config, config) is { tournaments: { } all }
        )
        {
            SocketLog.Write("Received tournaments config");
            TournamentsConfigReceived?.Invoke(all);
        }
    }

    public void MessageReceived(JsonMap message)
    {
        if (
            FindPart(message, TournamentUpdateKey) is { } changes
            && Decode<TournamentUpdateMessage<TTournamentInfo>>(changes, message) is { } update
        )
        {
            SocketLog.Write("Received tournament update");
            TournamentUpdateReceived?.Invoke(update, changes.GetChildDictionary("config").Keys.ToHashSet());
        }

        if (
            FindPart(message, TournamentRegistrationKey) is { } part
            && Decode<TournamentRegistrationMessage>(part, message) is { } registration
        )
        {
            SocketLog.Write("Received tournament registration");
            TournamentRegistrationMessageReceived?.Invoke(registration);
        }

        ReceiveScores(message);
    }

    private static JsonMap? FindPart(JsonMap message, string key) =>
        message.GetValueOrDefault(key) is JsonMap { Count: > 0 } part ? part : null;

    /// <returns>Null, with an error in the log, when the part does not fit the record.</returns>
    private static T? Decode<T>(object? part, JsonMap whole)
        where T : class
    {
        try
        {
            return ReflectionDeserializer.DeserializeFromDict<T>(
                part as JsonMap ?? throw new LumiskException($"'{part}' is no JSON object."),
                allowInconsistentData: true
            );
        }
        catch (Exception failure)
        {
            SocketLog.Write(
                $"Failed to deserialize {typeof(T).Name.Split('`')[0]}. Full json: {whole.ToJson(prettyPrint: true)}",
                error: true
            );
            Log.Ex(failure);
            return null;
        }
    }

    private void ReceiveScores(JsonMap message)
    {
        var entries = new Dictionary<string, LeaderboardUpdateEntry>();
        foreach (var (tournamentID, part) in FindPart(message, ScoresSubmittedKey) ?? [])
        {
            if (Decode<LeaderboardUpdateEntry>(part, message) is { } entry)
                entries[tournamentID] = entry;
        }

        if (entries.Count == 0)
            return;

        SocketLog.Write("Received tournament score submission");
        ScoresSubmittedMessageReceived?.Invoke(entries);
    }
}
