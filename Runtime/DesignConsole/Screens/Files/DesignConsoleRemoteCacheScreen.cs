/*
 * Shows the path and sizes of the download cache as fixed text, which Populate therefore builds
 * anew after the cache has been cleared.
 */
namespace Lattix.DesignConsole.Screens.Files;

/// <summary>Shows the size of the cache of downloaded content, and empties it.</summary>
public sealed class DesignConsoleRemoteCacheScreen : DesignConsoleScreen
{
    public DesignConsoleRemoteCacheScreen()
        : base("Remote Content Cache") => Populate();

    private void Populate()
    {
        var cache = World.Current.Content.Downloads.Cache;
        // Needed for the second run: without it, the new figures would be added below the old
        // ones.
        RemoveAllControls();
        AddText("<b>Caches</b>");
        AddText($"  - Path: {cache.Path}");
        AddText($"    Maximum available disk space: {cache.MaximumBytes}");
        AddText($"    Space free: {cache.FreeBytes}");
        AddText($"    Space occupied: {cache.OccupiedBytes}");
        AddButton(
            "Clear Cache",
            () =>
            {
                cache.Clear();
                Populate();
            }
        );
    }
}
