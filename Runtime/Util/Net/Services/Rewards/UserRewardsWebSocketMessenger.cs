/*
 * Takes reward messages from the socket, applies them through the delegate and answers with an
 * acknowledgement. MessageReceived moves the work to the engine's main thread, where
 * ProcessRewardMessage compares the ID with the highest one applied, TryApply hands over a single
 * reward or a set, and SendRewardReceived replies. The delegate holds the progress, so IDs must
 * arrive in rising order: one at or below the highest counts as done.
 */
using Engine.Json;
using Lattix.Util.Collections;
using Lattix.Util.Json;
using Lattix.Util.Net.WebSocket;

namespace Lattix.Util.Net.Services.Rewards;

/// <summary>Hands the rewards that the server pushes to a delegate, each once, and acknowledges them.</summary>
public sealed class UserRewardsWebSocketMessenger : IWebSocketMessenger
{
    public const string ModuleID = "userrewards";

    private const int MaxRewardReceivedSendsPerIDPerSession = 10;

    private readonly ILumiskWebSocketClient client;
    private readonly IUserRewardsDelegate rewardsDelegate;
    private readonly IThreadingUtil threading;
    private readonly Dictionary<long, int> acknowledgementCounts = [];

    public UserRewardsWebSocketMessenger(ILumiskWebSocketClient client, IUserRewardsDelegate rewardsDelegate, IThreadingUtil threading)
    {
        this.client = client;
        this.rewardsDelegate = rewardsDelegate;
        this.threading = threading;
        // The counts start afresh with each connection, so a session here means the time between
        // two LumiskConnected events.
        client.LumiskConnected += acknowledgementCounts.Clear;
    }

    public string MessengerID => ModuleID;

    public void ConfigReceived(JsonMap? config) { }

    public void MessageReceived(JsonMap message)
    {
        SocketLog.Write($"Received reward message: {message.ToJson(prettyPrint: true)}");
        if (message.GetValueOrDefault("reward") is JsonMap reward)
            threading.RunOnEngineMainThread(() => ProcessRewardMessage(reward));
    }

    /// <returns>Null when its type or amount is missing.</returns>
    private static UserReward? Read(JsonMap reward)
    {
        if (reward.GetValueOrDefault("type") is not string type)
            SocketLog.Write("Reward message missing 'type' field", error: true);
        else if (reward.Get<int?>("amount") is not { } amount)
            SocketLog.Write("Reward message missing 'amount' field", error: true);
        else
            return new UserReward(type, amount, reward);
        return null;
    }

    private static bool HasPositiveAmount(UserReward reward)
    {
        if (reward.RewardAmount < 1)
            SocketLog.Write($"Ignoring reward with non-positive amount: {reward.RewardAmount}", error: true);
        return reward.RewardAmount >= 1;
    }

    private void ProcessRewardMessage(JsonMap reward)
    {
        var id = reward.Get<long>("id");
        if (id < 1)
        {
            SocketLog.Write("Reward message missing 'id' field", error: true);
            return;
        }

        // A repeated reward is not applied again but is still acknowledged. An unreadable single
        // reward returns early, neither recorded nor acknowledged.
        if (id <= rewardsDelegate.GetHighestAppliedRewardId())
            SocketLog.Write($"Ignoring already processed reward with ID: {id}");
        else if (TryApply(reward))
            rewardsDelegate.UpdateHighestAppliedRewardId(id);
        else
            return;

        // The highest ID is acknowledged, not that of the message: if 7 is applied and 5 arrives,
        // the answer names 7.
        SendRewardReceived(rewardsDelegate.GetHighestAppliedRewardId());
    }

    /// <returns>False for a single reward that cannot be read.</returns>
    private bool TryApply(JsonMap reward)
    {
        // Only a list with at least one object makes a set; otherwise the message itself is read
        // as a single reward.
        if (reward.GetList("rewards")?.OfType<JsonMap>().ToArray() is [_, ..] entries)
        {
            // Unreadable and non-positive entries are dropped and the rest applied. Even a set
            // with nothing left counts as handled, so its ID is recorded.
            ApplySet([.. entries.Select(Read).OfType<UserReward>().Where(HasPositiveAmount)], reward);
            return true;
        }

        if (Read(reward) is not { } single)
            return false;

        if (HasPositiveAmount(single))
        {
            SocketLog.Write($"Processing reward: {single.RewardType}, amount: {single.RewardAmount}");
            rewardsDelegate.ProcessSingleReward(single);
        }

        // A readable reward with an amount below 1 is skipped yet counts as handled, which moves
        // the highest ID past it.
        return true;
    }

    private void ApplySet(UserReward[] rewards, JsonMap fullRewardData)
    {
        if (rewards.Length == 0)
        {
            SocketLog.Write("No valid rewards to process", error: true);
            return;
        }

        SocketLog.Write($"Processing reward set with {rewards.Length} rewards");
        rewardsDelegate.ProcessRewardSet(rewards, fullRewardData);
    }

    private void SendRewardReceived(long id)
    {
        var count = acknowledgementCounts.GetValueOrDefault(id);
        if (count >= MaxRewardReceivedSendsPerIDPerSession)
        {
            SocketLog.Write(
                $"Not sending reward received for reward ({id}) because we already sent {count} messages for this ID this session",
                error: true
            );
            return;
        }

        // Counting comes before the send, whose outcome nobody awaits, so a failed send uses up
        // one of the ten too.
        acknowledgementCounts[id] = count + 1;
        var acknowledgement = new JsonMap { ["rewardReceived"] = new JsonMap { ["id"] = id } };
        AsyncUtil.FireAndForget(client.SendMessageAsync(this, acknowledgement, waitForAuthenticationIfQueueing: false));
    }
}
