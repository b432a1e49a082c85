using PDLX.ContentCatalogLoading;

namespace PDLX.Startup;

/// <summary>Holds the configuration of the content catalogue in the start-up scene.</summary>
public sealed class SplashSceneController : Component
{
    public ContentCatalogConfiguration? ContentCatalogConfiguration { get; set; }
}
