/*
 * Each handler takes one address from the injected configuration and hands it to WebsiteLinks;
 * CommunityPageTemplate binds them to the rows.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.GameData;

namespace PDLX.Menu.Hud.Community;

/// <summary>The drawer's page of links, which open in the browser.</summary>
public sealed class HudSettingsCommunity : Component, IInjectOnLoad
{
    [InjectedProperty]
    private AppConfiguration AppConfig { get; set; } = null!;

    [InjectedProperty]
    private WebsiteLinks Links { get; set; } = null!;

    /// <summary>
    /// Here and below, the address is read at the click and not when the page is built, so both
    /// injected properties need to be set only by then.
    /// </summary>
    public void FacebookButtonClicked() => Links.Open(AppConfig.HudSettingsConfig.FacebookLink);

    public void DiscordButtonClicked() => Links.Open(AppConfig.HudSettingsConfig.DiscordLink);

    public void ThreadsButtonClicked() => Links.Open(AppConfig.HudSettingsConfig.ThreadsLink);

    public void TikTokButtonClicked() => Links.Open(AppConfig.HudSettingsConfig.TikTokLink);

    public void InstagramButtonClicked() => Links.Open(AppConfig.HudSettingsConfig.InstagramLink);

    public void TwitterButtonClicked() => Links.Open(AppConfig.HudSettingsConfig.TwitterLink);

    public void WebsiteButtonClicked() => Links.Open(AppConfig.HudSettingsConfig.WebsiteLink);
}
