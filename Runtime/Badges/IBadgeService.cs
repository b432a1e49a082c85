namespace Lattix.Badges;

/// <param name="childKey">What has changed; null for the whole location.</param>
/// <param name="count">How many there are now at the location.</param>
public delegate void BadgeCountChangedCallback(string? childKey, int count);

/// <summary>Knows what players have not yet looked at, and where it lies.</summary>
public interface IBadgeService
{
    void RegisterCallback(BadgeLocationBase? location, BadgeCountChangedCallback? callback);

    void UnregisterCallback(BadgeLocationBase? location, BadgeCountChangedCallback? callback);

    /// <param name="childKey">Asks for this one thing; empty for all of the location.</param>
    int GetCount(BadgeLocationBase? location, string? childKey = null);

    /// <summary>Marks everything at the location as seen.</summary>
    void MarkSeen(BadgeLocationBase? location);

    /// <summary>Shows or hides the location's own badge. Hiding it also hides those of its children.</summary>
    void SetVisible(BadgeLocation? location, bool visible);

    void SetChildVisible(BadgeLocation? location, string? childKey, bool visible);

    void ClearAllChildren(BadgeLocation? location);
}
