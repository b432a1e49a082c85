/*
 * Lists the shared menu screens as entries that pair an address, or a dialog style, with the
 * method that builds the screen and, for most, one that shows it with sample content.
 */
using Lattix.MessageQueue;
using PDLX.Menu.ChooseRace;
using PDLX.Menu.Dialogs;
using PDLX.Menu.Hud;
using PDLX.Menu.Loading;
using PDLX.Menu.News.Dialog;
using PDLX.Menu.Profile;
using PDLX.Menu.Shop.Page;
using PDLX.Menu.SignIn;
using PDLX.Menu.Teams;
using PDLX.Menu.Toasts;
using PDLX.Screens;

namespace PDLX.Menu;

/// <summary>The screens that all menus share.</summary>
internal static class MenuScreens
{
    /// <summary>
    /// The methods are handed over uncalled, so listing a screen here does not build it. The sample
    /// may be left out, as for the shop, or shared, as by the two news dialogs. Address and builder
    /// of an entry have to come from the same template, or the address would open the wrong screen.
    /// </summary>
    public static readonly ScreenEntry[] All =
    [
        ScreenEntry.ForDialogStyle(AbstractDialog.DefaultStyle, DialogTemplates.BuildDefault, DialogTemplates.SampleQuestion),
        ScreenEntry.ForDialogStyle(WaitMessageHandler.Style, DialogTemplates.BuildWait, DialogTemplates.SampleWait),
        new(AccountTemplates.Address, AccountTemplates.Build, AccountTemplates.Sample),
        new(ChooseRaceTemplate.Address, ChooseRaceTemplate.Build, ChooseRaceTemplate.Sample),
        new(LoadingScreenTemplate.Address, LoadingScreenTemplate.Build, LoadingScreenTemplate.Sample),
        new(MenuHudTemplate.Address, MenuHudTemplate.Build, MenuHudTemplate.Sample),
        new(NewsDialogTemplates.FullScreenAddress, NewsDialogTemplates.BuildFullScreen, NewsDialogTemplates.Sample),
        new(NewsDialogTemplates.PopupAddress, NewsDialogTemplates.BuildPopup, NewsDialogTemplates.Sample),
        new(ProfileTemplate.Address, ProfileTemplate.Build, ProfileTemplate.Sample),
        new(ProgressBarToastTemplate.Address, ProgressBarToastTemplate.Build, ProgressBarToastTemplate.Sample),
        new(ShopTemplate.Address, ShopTemplate.Build),
        new(SimpleToastTemplate.Address, SimpleToastTemplate.Build, SimpleToastTemplate.Sample),
        new(TeamsTemplate.Address, TeamsTemplate.Build, TeamsTemplate.Sample),
    ];
}
