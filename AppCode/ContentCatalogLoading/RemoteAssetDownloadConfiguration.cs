namespace PDLX.ContentCatalogLoading;

/// <summary>What the game fetches that does not come with it.</summary>
public sealed class RemoteAssetDownloadConfiguration
{
    /// <summary>The addresses of what has to be there before the first race.</summary>
    public string[] RequiredRemoteAssetKeys { get; set; } = ["Tracks/EmberFlats", "Tracks/SaltfirBay"];

    /// <summary>What comes while the player is in the menu.</summary>
    public string[] AdditionalDownloadRemoteAssetKeys { get; set; } = [];

    /// <summary>Players are asked before more than this comes over a cellular network.</summary>
    public long CellularDownloadPromptThresholdBytes { get; set; } = 20 * 1024 * 1024;
}
