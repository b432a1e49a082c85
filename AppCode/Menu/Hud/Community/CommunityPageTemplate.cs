/*
 * Fills a drawer page with one link row for each community site and binds each row to a method of
 * the HudSettingsCommunity put on the same page.
 */
namespace PDLX.Menu.Hud.Community;

internal static class CommunityPageTemplate
{
    public static SceneObject Add(SceneObject page)
    {
        // Added before the rows, because each binding needs this instance. The page itself is
        // returned, so the call fits into an initializer.
        var view = page.AddComponent<HudSettingsCommunity>();
        page.AddLinkRow("thumb", "Fan club", "Who races here").Clicked.Bind(view.FacebookButtonClicked);
        page.AddLinkRow("chat", "Pit talk", "Advice from drivers").Clicked.Bind(view.DiscordButtonClicked);
        page.AddLinkRow("wrench", "Workshop notes", "How the cars work").Clicked.Bind(view.ThreadsButtonClicked);
        page.AddLinkRow("video", "Great runs", "A pass, told in full").Clicked.Bind(view.TikTokButtonClicked);
        page.AddLinkRow("camera", "Car gallery", "Street, Pro and Nitro").Clicked.Bind(view.InstagramButtonClicked);
        page.AddLinkRow("flag", "Bulletin", "What happens when").Clicked.Bind(view.TwitterButtonClicked);
        page.AddLinkRow("home", "Website").Clicked.Bind(view.WebsiteButtonClicked);
        return page;
    }
}
