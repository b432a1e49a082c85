/*
 * Joins an expiring item to the notifications about its time and to the store items that sell it.
 * It holds no expiry date: whoever changes the date calls WillUpdateExpirationDate before and
 * DidUpdateExpirationDate after, and derived classes work out the date from a start.
 */
using Lattix.Util.Notifications;

namespace Lattix.GameData;

/// <summary>The base of whatever a player has only for a time.</summary>
public abstract class ExpirableItem : Item, IExpirableItem
{
    [Serialized]
    private string? _displayName;

    public virtual string? Name
    {
        get => _displayName;
        set => _displayName = value;
    }

    public string[]? PreferredStoreItems { get; private set; }

    public bool AccurateTimeRequired { get; set; }

    public virtual void WillUpdateExpirationDate(DateTime newExpirationDate) =>
        Post(IExpirableItem.ExpirableItemExpirationDateWillChangeNotification, newExpirationDate);

    public virtual void DidUpdateExpirationDate(DateTime newExpirationDate) =>
        Post(IExpirableItem.ExpirableItemExpirationDateChangedNotification, newExpirationDate);

    public abstract DateTime CalculateExpirationDate(DateTime startDate);

    /// <summary>The store item that sells this one. The store is searched only once.</summary>
    public IStoreItem? GetStoreItem(IStoreItemDatabase store)
    {
        // Keeps IDs rather than store items. An empty result is kept too, as only null starts a
        // search.
        PreferredStoreItems ??= [.. store.Where(item => item.IncludesExpirable(this)).Select(static item => item.ID)];
        // Looks up the items and checks their availability on each call, so the answer can change
        // while the IDs stay. The order of the store decides between several.
        return PreferredStoreItems.Select(store.Get).FirstOrDefault(item => item.IsAlive() && item.IsAvailable(null, null));
    }

    private void Post(string notification, DateTime expirationDate) =>
        NotificationCenter.DefaultCenter.PostNotification(
            notification,
            this,
            new Dictionary<string, object?>
            {
                [IExpirableItem.ExpirableItemIDKey] = ID,
                [IExpirableItem.ExpirationDateKey] = expirationDate,
            }
        );
}

public sealed class ExpirableItemDatabase : ItemDatabase<IExpirableItem, ExpirableItem>, IExpirableItemDatabase;
