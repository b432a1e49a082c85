using Engine.Assets;

namespace PDLX.Menu;

/// <summary>Where the buttons of the settings drawer lead. A relative address is a page of the game's website.</summary>
public sealed class HudSettingsConfig : DataAsset
{
    public string FacebookLink { get; set; } = "fan-club/";

    public string DiscordLink { get; set; } = "pit-talk/";

    public string ThreadsLink { get; set; } = "workshop-notes/";

    public string TikTokLink { get; set; } = "great-runs/";

    public string InstagramLink { get; set; } = "car-gallery/";

    public string TwitterLink { get; set; } = "bulletin/";

    public string WebsiteLink { get; set; } = "/";

    public string EulaLink { get; set; } = "license/";
}
