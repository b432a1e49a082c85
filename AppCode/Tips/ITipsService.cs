namespace PDLX.Tips;

/// <summary>Short help, known by IDs.</summary>
public interface ITipsService
{
    /// <summary>The words alone, for screens that show them in their own way; null for an ID that nobody knows.</summary>
    string? GetTipText(string tipId);

    /// <summary>Opens a dialog; for first-time tips only once.</summary>
    /// <param name="analyticsSource">Where the player was.</param>
    void ShowTip(string tipId, string analyticsSource);
}
