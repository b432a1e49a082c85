using Lattix.Saving;
using Lattix.Util.Time;

namespace Lattix.GameData;

/// <summary>An item that the player owns until an expiry date.</summary>
public interface IExpirableItem : IItem
{
    /// <summary>Posted before the player's time with the item changes.</summary>
    const string ExpirableItemExpirationDateWillChangeNotification = "ExpirableItemExpirationDateWillChange";

    /// <summary>Posted after it has changed.</summary>
    const string ExpirableItemExpirationDateChangedNotification = "ExpirableItemExpirationDateChanged";

    /// <summary>The item's ID in both notifications.</summary>
    const string ExpirableItemIDKey = "item";

    const string ExpirationDateKey = "expiration";

    /// <summary>When set, the item is active only while the time is known from a server.</summary>
    bool AccurateTimeRequired { get; }

    string? Name { get; }

    /// <summary>The IDs of the store items that contain it; null before anybody has searched.</summary>
    string[]? PreferredStoreItems { get; }

    void WillUpdateExpirationDate(DateTime newExpirationDate);

    void DidUpdateExpirationDate(DateTime newExpirationDate);

    /// <summary>When one purchase that begins at the given moment ends.</summary>
    DateTime CalculateExpirationDate(DateTime startDate);

    /// <summary>The first store item with it that is for sale; null when there is none.</summary>
    IStoreItem? GetStoreItem(IStoreItemDatabase store);

    bool IsActive(ExpirablesManager expirables, DateTime currentTime) =>
        (!AccurateTimeRequired || TimeUtil.HasServerTime) && !IsExpired(expirables, currentTime);

    bool IsExpired(ExpirablesManager expirables, DateTime currentTime) => expirables.GetExpirationDate(this) <= currentTime;
}

public interface IExpirableItemDatabase : IItemDatabase<IExpirableItem>;
