using Engine.Assets;

namespace PDLX.AsyncMultiplayer;

/// <summary>How long players wait for an opponent, and what they read meanwhile.</summary>
public sealed class AsyncMultiplayerConfig : DataAsset
{
    /// <summary>Until the search is shown by itself; 0 waits for a touch.</summary>
    public float SearchMessageDelaySeconds { get; set; } = 1f;

    public string SearchingForOpponentText { get; set; } = "searching for opponent";

    /// <summary>Until the search is given up; 0 never does.</summary>
    public float SearchTimeoutSeconds { get; set; } = 10f;

    public string FailedToFindOpponentText { get; set; } = "opponent can't be found";

    public string DownloadingAssetsText { get; set; } = "downloading assets";

    public string ImpatientPromptTitle { get; set; } = "Loading...";

    public string ImpatientPromptText { get; set; } = "This is taking a while. Do you want to wait?";

    public string ImpatientPromptWaitText { get; set; } = "Wait";

    public string ImpatientPromptCancelText { get; set; } = "Cancel";
}
