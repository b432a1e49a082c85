using PDLX.ContentCatalogLoading;

namespace PDLX.Startup;

/// <summary>Stands in the start-up scene and tells where the downloadable content is.</summary>
public sealed class SplashSceneController : Component
{
    public ContentCatalogConfiguration? ContentCatalogConfiguration { get; set; }
}
