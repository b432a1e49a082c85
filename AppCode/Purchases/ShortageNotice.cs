using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.Notifications;
using PDLX.Currencies;
using PDLX.Menu.Shop;
using PDLX.Services;
using PDLX.StateMachine.Game;

namespace PDLX.Purchases;

/// <summary>Tells the player what they cannot afford, and offers the way to the shop when it sells exactly that.</summary>
public sealed class ShortageNotice(
    ToastService toasts,
    NotificationCenter notifications,
    MessageQueueManager messages,
    Lazy<ShopPageModel> shop,
    Lazy<GameStateMachine> game
)
{
    private const float ToastSeconds = 3f;

    public void Show(IPurchaseResult result, IReadOnlyList<ISpendable> amounts, Action? onFailure)
    {
        notifications.PostNotification(new ItemUnaffordableNotification(result, amounts));
        if (
            amounts is [SpendableCurrencyAmount { Currency.CurrencyType: CurrencyType.Cash or CurrencyType.Gold } missing]
            && game.Value.CurrentState is MainMenuState
            && shop.Value.ShopUnlocked
        )
        {
            onFailure?.Invoke();
            AsyncUtil.FireAndForget(OfferShopAsync(missing));
            return;
        }

        var names = amounts.OrderBy(static amount => amount is not SpendableCurrencyAmount).Select(static amount => amount.SpendableName);
        toasts.ShowToast($"You need more {string.Join(" and ", names)}!", ToastSeconds);
        onFailure?.Invoke();
    }

    private async Task OfferShopAsync(SpendableCurrencyAmount missing)
    {
        var answer = await messages.GameMessages.QueueMessageAsync(
            $"You need {missing}",
            "Can't Afford",
            $"Get More {missing.SpendableName}",
            "Never mind"
        );
        if (answer.Result == DialogResult.Yes)
            await shop.Value.OpenStoreToSection(
                missing.Currency.CurrencyType == CurrencyType.Gold ? ShopPageModel.GoldHeader : ShopPageModel.CashHeader
            );
    }
}
