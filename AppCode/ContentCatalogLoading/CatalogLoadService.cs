/*
 * Takes the configuration from the splash scene, runs a new loader with it and records the
 * outcome, which can be read again later through LastResult.
 */
using PDLX.Startup;

namespace PDLX.ContentCatalogLoading;

public enum CatalogLoadResult
{
    Success = 0,
    LocalModeSkipped = 1,
    ConfigurationNotFound = 2,
    Failed = 3,
}

/// <summary>Loads the catalogue of the downloadable content and keeps the result.</summary>
public sealed class CatalogLoadService
{
    /// <summary><see cref="CatalogLoadResult.Failed"/> until a load completes.</summary>
    public CatalogLoadResult LastResult { get; private set; } = CatalogLoadResult.Failed;

    public async Task<CatalogLoadResult> LoadCatalogAsync()
    {
        // A missing splash controller and a controller without a configuration both end here,
        // before any request is made.
        if (World.Current.Scenes.Find<SplashSceneController>()?.ContentCatalogConfiguration is not { } configuration)
            return LastResult = CatalogLoadResult.ConfigurationNotFound;

        var isLoaded = await new ContentCatalogLoader(configuration).LoadCatalogAsync();
        return LastResult = isLoaded ? CatalogLoadResult.Success : CatalogLoadResult.Failed;
    }
}
