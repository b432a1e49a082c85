using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Chat;

namespace Lattix.Kelvra.Guilds;

/// <summary>Holds the local player's current and pending guild, and one object for each other guild that has been loaded.</summary>
public partial class GuildInstanceManager
{
    private readonly IGuildService guildService;
    private readonly Func<GuildData, bool, Guild> guildFactory;
    private readonly GuildModificationWatcher watcher;

    public GuildInstanceManager(IGuildService guildService, Func<GuildData, bool, Guild> guildFactory, GuildWebSocketMessenger messenger)
    {
        this.guildService = guildService;
        this.guildFactory = guildFactory;
        watcher = new GuildModificationWatcher(this, guildService);
        messenger.GuildModifiedMessageReceived += watcher.OnGuildModified;
    }

    /// <summary>A guild has become the current one.</summary>
    public event Action? CurrentGuildLoaded;

    /// <summary>The current or the pending guild has changed or is gone.</summary>
    public event Action? GuildChanged;

    /// <summary>The guild of which the local player is a member.</summary>
    public Guild? CurrentGuild
    {
        get;
        set
        {
            var old = field;
            field = value;
            old?.GuildChanged -= OnCurrentGuildChanged;
            value?.GuildChanged += OnCurrentGuildChanged;
            if (guildService.LoggedInUser is { } user)
                CachePlayer(user.PlayerData, value?.Data);

            if (value == old)
                return;
            if (value is null)
                GuildChanged?.Invoke();
            else
                CurrentGuildLoaded?.Invoke();
        }
    }

    /// <summary>The closed guild that the local player has asked to join.</summary>
    public Guild? PendingGuild
    {
        get;
        set
        {
            var old = field;
            field = value;
            old?.GuildChanged -= OnPendingGuildChanged;
            value?.GuildChanged += OnPendingGuildChanged;
            if (old is not null && value is null)
                GuildChanged?.Invoke();
        }
    }

    /// <summary>Keeps the service's notices from refreshing a guild that is being left.</summary>
    public bool CurrentlyLeavingGuild { get; set; }

    internal bool HasGuildOrRequest => CurrentGuild is not null || PendingGuild is not null;

    /// <summary>By guild id.</summary>
    protected Dictionary<string, Guild> GuildCache { get; } = [];

    public void Initialize()
    {
        guildService.ChatServiceCreated += RegisterGuildChatService;
        guildService.AuthenticationSuccess += UpdateCacheFromLoginInfo;
        UpdateCacheFromLoginInfo();
    }

    /// <summary>Refreshes the current guild whenever this chat announces a change of its members.</summary>
    public void RegisterGuildChatService(IGuildChatService chatService) => watcher.Watch(chatService);

    public void ClearState()
    {
        Log.D("Resetting GuildManager objects");
        CurrentGuild = null;
        PendingGuild = null;
        GuildCache.Clear();
        PlayerCache.Clear();
        GuildChanged?.Invoke();
    }

    public void TriggerGuildChangedEvent() => GuildChanged?.Invoke();

    public void CacheGuild(Guild guild) => GuildCache[guild.Data.guildID] = guild;

    public void RemoveGuildFromCache(string guildID) => GuildCache.Remove(guildID);

    /// <summary>Updates the cached guild of that id, or makes one.</summary>
    /// <param name="temporary">A new guild is not cached and gets no member objects.</param>
    [return: NotNullIfNotNull(nameof(data))]
    public Guild? GetOrConstructGuild(GuildData? data, bool temporary)
    {
        if (data is null)
            return null;

        if (GuildCache.TryGetValue(data.guildID, out var cached))
        {
            cached.Data.Update(data, forceUpdateMembers: false);
            cached.InvalidateGuildMetadata();
            return cached;
        }

        var guild = guildFactory(data, !temporary);
        if (!temporary)
            CacheGuild(guild);
        return guild;
    }

    private void OnCurrentGuildChanged(bool updateIfPending) => GuildChanged?.Invoke();

    private void OnPendingGuildChanged(bool updateIfPending)
    {
        if (updateIfPending)
            GuildChanged?.Invoke();
    }
}
