using System.Text.RegularExpressions;
using static PDLX.ContentCatalogLoading.ContentCatalogLoader;

namespace PDLX.ContentCatalogLoading;

/// <summary>
/// Rewrites the badge addresses of the catalogue into addresses of one release, so that all bundles of a run come from the same
/// release even when the badge moves.
/// </summary>
public sealed partial class ContentUrlTransform(ContentCatalogConfiguration configuration)
{
    private BadgeInfo? current;

    public static void UnregisterTransform() => World.Current.Content.Downloads.AddressTransform = null;

    public static bool IsBadgeBasedUrl(string url) => BadgeUrlPattern().IsMatch(url);

    public void SetCurrentBadgeInfo(BadgeInfo badgeInfo)
    {
        current = badgeInfo;
        DebugLog($"URL transform badge info updated: {badgeInfo.ReleaseId}");
    }

    /// <summary>Replaces the transform of an earlier load.</summary>
    public void RegisterTransform()
    {
        World.Current.Content.Downloads.AddressTransform = TransformInternalId;
        DebugLog($"Transform will convert badge URLs for badge: {configuration.ContentBadgeID}");
    }

    public string TransformInternalId(string address) => IsBadgeBasedUrl(address) ? TransformBadgeUrl(address) : address;

    public string TransformBadgeUrl(string url)
    {
        if (current is not { IsValid: true })
        {
            Warn($"No valid current badge info available for URL transformation. Using original URL: {url}");
            return url;
        }

        var parts = BadgeUrlPattern().Match(url).Groups;
        var badge = parts["badge"].Value;
        if (badge == configuration.ContentBadgeID)
            return configuration.GetContentURL(parts["path"].Value, current.ReleaseId);

        DebugLog($"Badge URL is for different badge ({badge} vs {configuration.ContentBadgeID}). Using original URL: {url}");
        return url;
    }

    [GeneratedRegex(@"^https?://.+/release_by_badge/(?<badge>[^/]+)/entry_by_path/content/\?path=(?<path>.+)$", RegexOptions.IgnoreCase)]
    private static partial Regex BadgeUrlPattern();
}
