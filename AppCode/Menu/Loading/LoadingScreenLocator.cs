namespace PDLX.Menu.Loading;

/// <summary>Gives services access to the loading screen, which belongs to no scene.</summary>
public sealed class LoadingScreenLocator
{
    /// <summary>Null before there is one.</summary>
    public LoadingScreen? Current { get; private set; }

    public void Register(LoadingScreen screen) => Current = screen;

    public void Unregister(LoadingScreen screen)
    {
        if (Current == screen)
            Current = null;
    }
}
