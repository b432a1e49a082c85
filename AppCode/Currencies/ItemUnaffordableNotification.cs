using Lattix.GameData;
using Lattix.Util.Notifications;

namespace PDLX.Currencies;

/// <summary>Posted when the player could not pay for something.</summary>
public sealed class ItemUnaffordableNotification(object? sender, IEnumerable<ISpendable> unaffordableAmounts)
    : Notification(nameof(ItemUnaffordableNotification), sender)
{
    public IReadOnlyList<ISpendable> UnaffordableAmounts { get; } = [.. unaffordableAmounts];
}
