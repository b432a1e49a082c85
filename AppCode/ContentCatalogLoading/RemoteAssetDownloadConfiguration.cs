namespace PDLX.ContentCatalogLoading;

/// <summary>The content that is downloaded instead of shipped.</summary>
public sealed class RemoteAssetDownloadConfiguration
{
    /// <summary>Addresses of the content that must be on the device before the game runs.</summary>
    public string[] RequiredRemoteAssetKeys { get; set; } = ["Tracks/EmberFlats", "Tracks/SaltfirBay"];

    /// <summary>Addresses of the content that is downloaded in the background, in the menu.</summary>
    public string[] AdditionalDownloadRemoteAssetKeys { get; set; } = [];

    /// <summary>A larger download over a cellular network needs the player's confirmation.</summary>
    public long CellularDownloadPromptThresholdBytes { get; set; } = 20 * 1024 * 1024;
}
