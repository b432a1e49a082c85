using Engine.UI.Controls;

namespace PDLX.Menu.Navigation;

/// <summary>Highlights the tab of the active page.</summary>
public sealed class BottomBar : Component
{
    private MainMenuPages activePage = MainMenuPages.Home;

    /// <summary>In the order of <see cref="MainMenuPages"/>.</summary>
    public required Toggle[] Tabs { get; set; }

    public void SetPage(MainMenuPages page)
    {
        activePage = page;
        Tabs[(int)page].SetSilently(true);
    }

    /// <summary>A click only asks for a page, which may be refused; the highlight moves once the page has opened.</summary>
    public void RestoreHighlight() => SetPage(activePage);
}
