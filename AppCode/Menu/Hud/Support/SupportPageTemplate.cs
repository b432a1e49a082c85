/*
 * Lays out the support page and wires it up. It adds the link rows, then a HudSettingsSupport
 * component that receives the dialogs, the privacy row and the version label, and last binds each
 * row's click to a handler of that component. The dialogs are built along with the page, before a
 * button is pressed.
 */
using Engine.Text;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.Hud.Support.Faq;
using PDLX.Menu.SignIn;
using PDLX.UserData.Support;

namespace PDLX.Menu.Hud.Support;

internal static class SupportPageTemplate
{
    /// <param name="window">Takes the dialogs that the page opens.</param>
    public static SceneObject Add(SceneObject page, SceneObject window)
    {
        // Rows stand on the page in the order in which they are added. The version label joins the
        // page after them and so comes last.
        var help = page.AddLinkRow("send", "Help", "Write to us");
        var faq = page.AddLinkRow("help", "FAQ", "Questions and answers");
        var account = page.AddLinkRow("person", "Account settings", "Sign in, sign out, delete");
        var privacy = page.AddLinkRow("lock", "Privacy options");
        var eula = page.AddLinkRow("info", "License agreement");
        var credits = page.AddLinkRow("star", "Credits");
        // The dialogs go into the window and not the page. The privacy row's object is handed over
        // because the component shows or hides it.
        var view = page.AddComponent(
            new HudSettingsSupport
            {
                SupportDialog = SupportFormTemplate.Add(window.Fill()).SceneObject,
                FaqDialog = FaqTemplate.Add(window.Fill()),
                CreditsDialog = CreditsTemplate.Add(window.Fill()),
                AccountSettingsPanel = AccountTemplates.Add(window),
                PrivacyOptionsButton = privacy.SceneObject,
                BuildAndVersion = page.Cell(height: 28f).AddText("", Lettering.Note, Palette.Ash, HorizontalAlignment.Center),
            }
        );
        // Binding has to wait until here, since the handlers belong to the component, which itself
        // needs the privacy row.
        help.Clicked.Bind(view.HelpButtonClicked);
        faq.Clicked.Bind(view.FaqButtonClicked);
        account.Clicked.Bind(view.AccountSettingsClicked);
        credits.Clicked.Bind(view.CreditsButtonClicked);
        privacy.Clicked.Bind(view.PrivacyOptionsClicked);
        eula.Clicked.Bind(view.EulaButtonClicked);
        return page;
    }
}
