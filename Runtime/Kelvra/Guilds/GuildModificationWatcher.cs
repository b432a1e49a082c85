/*
 * Turns pushes and chat notices into calls of OnGuildModified, which refreshes the current guild
 * or, if there is only a pending one, reloads the membership. While a refresh runs, isRefreshing
 * holds back the next one and isModifiedAgain remembers that it is due. A network error leads to a
 * delayed retry, and a refusal for lack of permission ends the membership locally.
 */
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Chat;

namespace Lattix.Kelvra.Guilds;

/// <summary>Refreshes the local player's guild when a push or a chat notice says that it has changed.</summary>
internal sealed class GuildModificationWatcher(GuildInstanceManager guilds, IGuildService guildService)
{
    private static readonly TimeSpan RetryDelay = TimeSpan.FromSeconds(15);

    private IGuildChatService? chat;
    /// <summary>
    /// Incomplete while a retry is waiting, which keeps further network errors from scheduling a
    /// second one.
    /// </summary>
    private Task retry = Task.CompletedTask;
    private bool isRefreshing;
    private bool isModifiedAgain;

    public void Watch(IGuildChatService chatService)
    {
        // Dropping the old subscription first means that watching the same service twice does not
        // handle its messages twice.
        chat?.MessagesReceived -= CheckForModifyingMessage;
        chat = chatService;
        chat.MessagesReceived += CheckForModifyingMessage;
    }

    public void OnGuildModified()
    {
        if (guilds.CurrentlyLeavingGuild)
            return;

        // Hundreds of pushes can arrive at once after the machine has slept; one more refresh covers them all.
        if (isRefreshing)
            isModifiedAgain = true;
        else if (guilds.CurrentGuild is { } current)
            AsyncUtil.FireAndForget(RefreshAsync(current));
        else if (guilds.PendingGuild is not null)
            AsyncUtil.FireAndForget(guildService.GuildLoader.ReloadMembershipAsync());
    }

    private void CheckForModifyingMessage(bool realTime, IGuildChatMessage[] messages)
    {
        if (messages.Any(static message => message.LoadedContent is IGuildModifyingChatMessageContent))
            OnGuildModified();
    }

    private async Task RefreshAsync(Guild guild)
    {
        Log.D("modifying message received");
        isRefreshing = true;
        isModifiedAgain = false;
        try
        {
            await guild.RefreshAsync(includePendingMembers: true, includeGuildChallenge: false);
            Log.D("Modifying success");
            // The refresh may itself have found that the player was kicked and cleared
            // CurrentGuild, which has then already been announced.
            if (guilds.CurrentGuild == guild)
                guilds.TriggerGuildChangedEvent();
        }
        catch (Exception failure)
        {
            Log.D("Modifying failure");
            Log.Ex(failure, logToCrashReport: true);
            if (failure is CohortisGuildAPIException { Code: CohortisReasonCodes.NoPermission })
                LoseAccess(guild);
            else if (failure is CohortisGuildAPIException { Code: CohortisReasonCodes.NetworkError } && retry.IsCompleted)
                retry = RetryAsync();
        }
        finally
        {
            isRefreshing = false;
        }

        // Must come after isRefreshing is reset, since OnGuildModified would otherwise only set
        // the flag again and start nothing.
        if (isModifiedAgain)
            OnGuildModified();
    }

    /// <summary>No other push may follow, least of all for a player who was kicked.</summary>
    private async Task RetryAsync()
    {
        await Task.Delay(RetryDelay, World.Time);
        // Going through OnGuildModified checks the state afresh, as the player may have left or
        // changed guild during the delay.
        OnGuildModified();
    }

    private void LoseAccess(Guild guild)
    {
        chat?.TryShutdown();
        // A guild that is no longer current was already replaced or ended elsewhere, so no second
        // leave event is raised for it.
        if (guilds.CurrentGuild != guild)
            return;

        guilds.CurrentGuild = null;
        guilds.TriggerGuildChangedEvent();
        guildService.GuildLoader.TriggerGuildLeftEvent();
    }
}
