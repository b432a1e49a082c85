/*
 * Tracks which badge keys are unseen and tells listeners when that changes. The keys live in the
 * save data, so changes here alter the save, while callbacks exist in memory only. Changes go
 * through Show, ClearAllChildren or the removal in SetChildVisible, and each ends in Notify after
 * the data has been updated. Aggregates store nothing: their count is the sum of their members.
 */
using Lattix.Saving.DataStorage;

namespace Lattix.Badges;

/// <summary>Keeps the badges of one save game.</summary>
public sealed class BadgeService(GameDataBase gameDataBase) : IBadgeService
{
    /// <summary>
    /// SetChildVisible rejects an empty child key, so no child can collide with this one.
    /// </summary>
    private const string WholeLocation = "";

    /// <summary>
    /// Keeps the order in which locations were first registered, which is also the order in which
    /// Notify calls aggregates.
    /// </summary>
    private readonly OrderedDictionary<BadgeLocationBase, List<BadgeCountChangedCallback>> callbacksByLocation = [];

    private Dictionary<string, List<string>> VisibleKeys => gameDataBase.Badges.VisibleKeysByLocation;

    /// <summary>
    /// A callback registered twice is called twice, and UnregisterCallback takes away one
    /// registration at a time.
    /// </summary>
    public void RegisterCallback(BadgeLocationBase? location, BadgeCountChangedCallback? callback)
    {
        if (location is null || callback is null)
            return;

        if (!callbacksByLocation.TryGetValue(location, out var callbacks))
            callbacksByLocation[location] = callbacks = [];
        callbacks.Add(callback);
    }

    public void UnregisterCallback(BadgeLocationBase? location, BadgeCountChangedCallback? callback)
    {
        if (location is null || callback is null || !callbacksByLocation.TryGetValue(location, out var callbacks))
            return;

        callbacks.Remove(callback);
        if (callbacks.Count == 0)
            callbacksByLocation.Remove(location);
    }

    /// <summary>
    /// With the keys "a" and "b" the count is 2; asking for "a" gives 1 and for "c" gives 0. An
    /// aggregate ignores the child key and adds up the full counts of its members. Null and unknown
    /// locations give 0.
    /// </summary>
    public int GetCount(BadgeLocationBase? location, string? childKey = null) =>
        location switch
        {
            BadgeLocation { Key: var key } when VisibleKeys.TryGetValue(key, out var keys) => string.IsNullOrEmpty(childKey) ? keys.Count
            : keys.Contains(childKey) ? 1
            : 0,
            AggregateBadgeLocation aggregate => aggregate.Locations.Sum(member => GetCount(member)),
            _ => 0,
        };

    /// <summary>
    /// For an aggregate, its listeners are called once for each member that had something unseen.
    /// </summary>
    public void MarkSeen(BadgeLocationBase? location)
    {
        if (location is BadgeLocation own)
            SetVisible(own, false);
        else if (location is AggregateBadgeLocation aggregate)
            aggregate.Locations.ForEach(member => SetVisible(member, false));
    }

    /// <summary>
    /// Showing does nothing if the location already has unseen keys, so the count is not raised by
    /// the location itself. Hiding removes its children as well.
    /// </summary>
    public void SetVisible(BadgeLocation? location, bool visible)
    {
        if (location is null)
            Log.W("No location set while trying to set visible");
        else if (!visible)
            ClearAllChildren(location);
        else if (GetCount(location) == 0)
            Show(location, WholeLocation, null);
    }

    /// <summary>
    /// Listeners are called only on a real change: showing a visible child or hiding an absent one
    /// does nothing.
    /// </summary>
    public void SetChildVisible(BadgeLocation? location, string? childKey, bool visible)
    {
        if (location is null)
            Log.W("No location set while trying to set child visible");
        else if (string.IsNullOrEmpty(childKey))
            Log.W("No child key set while trying to set child visible");
        else if (visible && GetCount(location, childKey) == 0)
            Show(location, childKey, childKey);
        else if (!visible && VisibleKeys.TryGetValue(location.Key, out var keys) && keys.Remove(childKey))
            Notify(location, childKey);
    }

    public void ClearAllChildren(BadgeLocation? location)
    {
        if (location is null || GetCount(location) == 0)
            return;

        VisibleKeys.Remove(location.Key);
        // A null child key tells listeners that the location as a whole has changed.
        Notify(location, null);
    }

    /// <summary>
    /// Stores key but reports childKey; they differ for a whole location, which is reported as
    /// null. Callers check first that the key is not there yet.
    /// </summary>
    private void Show(BadgeLocation location, string key, string? childKey)
    {
        if (!VisibleKeys.TryGetValue(location.Key, out var keys))
            VisibleKeys[location.Key] = keys = [];
        keys.Add(key);
        Notify(location, childKey);
    }

    /// <summary>Calls the listeners of the location, then those of the aggregates that contain it.</summary>
    private void Notify(BadgeLocation location, string? childKey)
    {
        // Copies, because listeners may subscribe and unsubscribe meanwhile.
        var affected = callbacksByLocation
            .Where(entry => entry.Key == location || (entry.Key is AggregateBadgeLocation several && several.Contains(location)))
            .OrderByDescending(entry => entry.Key == location)
            .Select(static entry => (entry.Key, entry.Value.ToArray()))
            .ToArray();
        foreach (var (changed, callbacks) in affected)
        {
            // Read just before the callbacks of each location, so changes made by earlier
            // listeners are included. If the location has 2 keys and another member 1, the
            // aggregate's listeners get null and 3.
            var count = GetCount(changed);
            foreach (var callback in callbacks)
                callback(changed == location ? childKey : null, count);
        }
    }
}
