namespace PDLX.Menu;

/// <summary>Knows the loading screen of the current scene.</summary>
public sealed class LoadingScreenLocator
{
    /// <summary>Null in a scene without one.</summary>
    public ILoadingScreen? Current { get; set; }
}

/// <summary>Covers the picture while a scene changes.</summary>
public interface ILoadingScreen
{
    /// <summary>Nothing of the scene can be seen.</summary>
    bool IsWipeFullyCovering { get; }
}
