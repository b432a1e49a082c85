using Engine.Assets;

namespace PDLX.Menu;

/// <summary>Where the buttons of the settings drawer lead.</summary>
public sealed class HudSettingsConfig : DataAsset
{
    public string FacebookLink { get; set; } = "https://www.facebook.com/";

    public string DiscordLink { get; set; } = "https://discord.com/";

    public string ThreadsLink { get; set; } = "https://www.threads.net/";

    public string TikTokLink { get; set; } = "https://www.tiktok.com/";

    public string InstagramLink { get; set; } = "https://www.instagram.com/";

    public string TwitterLink { get; set; } = "https://twitter.com/";

    public string WebsiteLink { get; set; } = "https://www.emberflats.example/";

    public string EulaLink { get; set; } = "https://www.emberflats.example/privacy";
}
