namespace PDLX.Menu.Navigation;

/// <summary>The pages in the order of the bottom bar.</summary>
public enum MainMenuPages
{
    Store = 0,
    Garage = 1,
    Home = 2,
    Teams = 3,
    Tournaments = 4,
}
