using Engine.Preferences;
using static PDLX.ContentCatalogLoading.ContentCatalogLoader;

namespace PDLX.ContentCatalogLoading;

/// <summary>Keeps the last known release of a badge in the preferences, for launches on which the badge cannot be fetched.</summary>
public sealed class BadgeInfoCache(string badgeId)
{
    public const string CacheKeyPrefix = "BadgeInfoCache_";

    private readonly string key = string.IsNullOrEmpty(badgeId)
        ? throw new ArgumentException("Badge ID cannot be null or empty", nameof(badgeId))
        : CacheKeyPrefix + badgeId;

    public bool HasBadgeInfo => Preferences.Has(key);

    private static PreferenceStore Preferences => World.Current.Preferences;

    public void StoreBadgeInfo(BadgeInfo? badgeInfo)
    {
        if (badgeInfo is not { IsValid: true })
        {
            Warn("Attempted to cache invalid badge info - skipping cache storage");
            return;
        }

        Preferences.Set(key, badgeInfo.ToJson());
        Preferences.Save();
        DebugLog($"Badge info cached for badge: {badgeInfo.ReleaseId}");
    }

    /// <summary>Null when there is no valid record; an invalid one is deleted.</summary>
    public BadgeInfo? GetCachedBadgeInfo()
    {
        if (!HasBadgeInfo)
        {
            DebugLog("No cached badge info found");
            return null;
        }

        if (BadgeInfo.FromJson(Preferences.GetString(key)!) is { IsValid: true } cached)
        {
            DebugLog($"Retrieved cached badge info: {cached.ReleaseId}");
            return cached;
        }

        DebugLog("Cached badge info is invalid - clearing cache");
        Preferences.Delete(key);
        Preferences.Save();
        DebugLog("Badge info cache cleared");
        return null;
    }
}
