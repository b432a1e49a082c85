using Engine.Text;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.UserData.Support;

namespace PDLX.Menu.Hud.Support;

internal static class SupportPageTemplate
{
    /// <param name="window">Takes the dialogs that the page opens.</param>
    public static SceneObject Add(SceneObject page, SceneObject window)
    {
        var help = page.AddLinkRow("send", "Help", "Write to us");
        var privacy = page.AddLinkRow("lock", "Privacy options");
        var eula = page.AddLinkRow("info", "Licence agreement");
        var view = page.AddComponent(
            new HudSettingsSupport
            {
                SupportDialog = SupportFormTemplate.Add(window.Fill()).SceneObject,
                PrivacyOptionsButton = privacy.SceneObject,
                BuildAndVersion = page.Cell(height: 28f).AddText("", Lettering.Note, Palette.Ash, HorizontalAlignment.Center),
            }
        );
        help.Clicked.Bind(view.HelpButtonClicked);
        privacy.Clicked.Bind(view.PrivacyOptionsClicked);
        eula.Clicked.Bind(view.EulaButtonClicked);
        return page;
    }
}
