namespace Lattix.GameData;

/// <summary>The base of whatever a player has only for a time.</summary>
public abstract class ExpirableItem : Item, IExpirableItem
{
    [Serialized] private string? displayName;

    public virtual string? Name
    {
        get => displayName;
        set => displayName = value;
    }

    public bool AccurateTimeRequired { get; set; }

    public virtual void WillUpdateExpirationDate(DateTime newExpirationDate) =>
        Post(IExpirableItem.ExpirableItemExpirationDateWillChangeNotification, newExpirationDate);

    public virtual void DidUpdateExpirationDate(DateTime newExpirationDate) =>
        Post(IExpirableItem.ExpirableItemExpirationDateChangedNotification, newExpirationDate);

    public abstract DateTime CalculateExpirationDate(DateTime startDate);

    private void Post(string notification, DateTime expirationDate) =>
        NotificationCenter.DefaultCenter.PostNotification(notification, this, new Dictionary<string, object?>
        {
            [IExpirableItem.ExpirableItemIDKey] = ID,
            [IExpirableItem.ExpirationDateKey] = expirationDate,
        });
}

public sealed class ExpirableItemDatabase : ItemDatabase<IExpirableItem, ExpirableItem>, IExpirableItemDatabase;
