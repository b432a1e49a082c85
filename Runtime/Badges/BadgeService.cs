using Lattix.Saving.DataStorage;

namespace Lattix.Badges;

/// <summary>Keeps the badges of one save game.</summary>
public sealed class BadgeService(GameDataBase gameDataBase) : IBadgeService
{
    private const string WholeLocation = "";

    private readonly OrderedDictionary<BadgeLocationBase, List<BadgeCountChangedCallback>> callbacksByLocation = [];

    private Dictionary<string, List<string>> VisibleKeys => gameDataBase.Badges.VisibleKeysByLocation;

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

    public int GetCount(BadgeLocationBase? location, string? childKey = null) =>
        location switch
        {
            BadgeLocation { Key: var key } when VisibleKeys.TryGetValue(key, out var keys) => string.IsNullOrEmpty(childKey) ? keys.Count
            : keys.Contains(childKey) ? 1
            : 0,
            AggregateBadgeLocation aggregate => aggregate.Locations.Sum(member => GetCount(member)),
            _ => 0,
        };

    public void MarkSeen(BadgeLocationBase? location)
    {
        if (location is BadgeLocation own)
            SetVisible(own, false);
        else if (location is AggregateBadgeLocation aggregate)
            aggregate.Locations.ForEach(member => SetVisible(member, false));
    }

    public void SetVisible(BadgeLocation? location, bool visible)
    {
        if (location is null)
            Log.W("No location set while trying to set visible");
        else if (!visible)
            ClearAllChildren(location);
        else if (GetCount(location) == 0)
            Show(location, WholeLocation, null);
    }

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
        Notify(location, null);
    }

    private void Show(BadgeLocation location, string key, string? childKey)
    {
        if (!VisibleKeys.TryGetValue(location.Key, out var keys))
            VisibleKeys[location.Key] = keys = [];
        keys.Add(key);
        Notify(location, childKey);
    }

    /// <summary>Calls the listeners, which may subscribe and unsubscribe meanwhile.</summary>
    private void Notify(BadgeLocation location, string? childKey)
    {
        var registered = callbacksByLocation.Select(static entry => (Location: entry.Key, Callbacks: entry.Value.ToArray())).ToArray();
        Call(location, childKey);
        foreach (
            var (aggregate, _) in registered.Where(entry => entry.Location is AggregateBadgeLocation several && several.Contains(location))
        )
            Call(aggregate, null);

        void Call(BadgeLocationBase changed, string? key)
        {
            var count = GetCount(changed);
            foreach (var callback in registered.FirstOrDefault(entry => entry.Location == changed).Callbacks ?? [])
                callback(key, count);
        }
    }
}
