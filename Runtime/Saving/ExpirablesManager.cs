using Lattix.GameData;
using Lattix.Saving.DataStorage;
using Lattix.Util.Time;

namespace Lattix.Saving;

/// <summary>Knows until when a save game has its expirable items, and gives more time.</summary>
public class ExpirablesManager(
    MergedTransactionData transactions,
    ExpirableData expirables,
    ITimeSource timeSource,
    IAppConfiguration appConfiguration
)
{
    public ExpirableData Expirables => expirables;

    /// <summary>The later of what was bought with money and what was given in the game.</summary>
    public DateTime GetExpirationDate(IExpirableItem item)
    {
        var (bought, given) = (transactions.GetExpirationDate(item), expirables.GetExpirationDate(item.ID));
        return bought > given ? bought : given;
    }

    /// <summary>Extends the time that is left.</summary>
    public virtual void PurchaseInGame(IExpirableItem item)
    {
        var (now, expiration) = (timeSource.Now, GetExpirationDate(item));
        expirables.SetExpirationDate(item, item.CalculateExpirationDate(expiration > now ? expiration : now));
    }

    /// <exception cref="ArgumentException">There is no such item.</exception>
    public virtual void PurchaseInGame(string itemId) =>
        PurchaseInGame(
            appConfiguration.Expirables.Get(itemId)
                ?? throw new ArgumentException($"There is no expirable item '{itemId}'.", nameof(itemId))
        );

    /// <summary>Time that was bought with money stays.</summary>
    public void RemoveInGame(IExpirableItem item) => expirables.SetExpirationDate(item, DateTime.MinValue);

    public TimeSpan GetCurrentTimeRemaining(IExpirableItem item)
    {
        var remaining = GetExpirationDate(item).ToUniversalTime() - timeSource.Now.ToUniversalTime();
        return remaining > TimeSpan.Zero ? remaining : TimeSpan.Zero;
    }

    public TimeSpan GetCurrentTimeRemaining(string itemId) =>
        appConfiguration.Expirables.Get(itemId) is { } item ? GetCurrentTimeRemaining(item) : TimeSpan.Zero;
}
