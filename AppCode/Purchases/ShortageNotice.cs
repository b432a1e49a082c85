using Lattix.GameData;
using Lattix.Util.Notifications;
using PDLX.Currencies;
using PDLX.Services;

namespace PDLX.Purchases;

/// <summary>Tells the player what they cannot afford.</summary>
public sealed class ShortageNotice(ToastService toasts, NotificationCenter notifications)
{
    private const float ToastSeconds = 3f;

    public void Show(IPurchaseResult result, IReadOnlyList<ISpendable> amounts, Action? onFailure)
    {
        notifications.PostNotification(new ItemUnaffordableNotification(result, amounts));
        var names = amounts.OrderBy(static amount => amount is not SpendableCurrencyAmount).Select(static amount => amount.SpendableName);
        toasts.ShowToast($"You need more {string.Join(" and ", names)}!", ToastSeconds);
        onFailure?.Invoke();
    }
}
