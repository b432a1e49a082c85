using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Purchases;
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.Gameplay.Sounds;
using PDLX.Rewards;

namespace PDLX.Menu.Shop;

/// <summary>Runs the shop's purchases, and presents the goods.</summary>
public sealed class ShopCheckout(
    ShopOfferContextFactory contexts,
    StoreItemContext store,
    RewardProcessingService rewards,
    LostIAPConsumer lostPurchases,
    MessageQueueManager messages,
    IWaitMessageHandler waitMessages,
    GeneralAudioManager audio,
    ISaveGameSource saves
)
{
    private const string Location = "shop";

    /// <summary>The IDs of the store items whose purchase waits for the player, a video or the platform's store.</summary>
    private readonly HashSet<string> underWay = [];
    private bool hasRestoredPurchases;

    public event Action? Delivered;

    /// <summary>Ignored while an earlier purchase of the same item is under way.</summary>
    public void Purchase(ShopItem? item, SceneObject? source)
    {
        if (item?.StoreItem is not { } offered || !underWay.Add(offered.ID))
            return;

        if (item.Offer is { } offer)
            offer.WillPurchase(offered, contexts.Create(), Buy);
        else
            Buy(offered);

        void Buy(StoreItem? chosen)
        {
            if (chosen is null)
                Finish();
            else
                chosen.Purchase(store, Location, CreateVariables(item)).HandlePurchaseResult(() => Succeed(chosen), Fail, Finish);
        }

        void Succeed(StoreItem bought)
        {
            Finish();
            OnPurchased(item, bought, source);
        }

        void Fail()
        {
            Finish();
            audio.PlayErrorTone();
        }

        void Finish() => underWay.Remove(offered.ID);
    }

    public void RestoreLostPurchases()
    {
        if (hasRestoredPurchases || !lostPurchases.HasUnconsumedInAppPurchases(store))
            return;

        hasRestoredPurchases = true;
        var wait = waitMessages.CreateWaitMessage("Restoring purchases", "Please Wait", cancelable: false);
        messages.LowPriorityGameMessages.QueueMessage(wait);
        lostPurchases.ReportUnconsumedInAppPurchases(
            store,
            restored =>
            {
                waitMessages.HideWaitMessageWithExtremePrejudice(wait);
                foreach (var item in restored)
                    GiveRewards(item, source: null);
                Delivered?.Invoke();
            }
        );
    }

    /// <summary>Created at the moment of purchase, so that the store item's availability is tested against the current save.</summary>
    private EvaluatorVariables CreateVariables(ShopItem item)
    {
        var variables = contexts.Create().Evaluator;
        variables[ShopPageModel.PurchasesToday] = item.SaveEntry?.PurchasesToday ?? 0;
        item.Offer?.PopulatePurchaseVariables(variables, item.SaveEntry);
        return variables;
    }

    private void OnPurchased(ShopItem item, StoreItem bought, SceneObject? source)
    {
        audio.PlaySpendButtonClick();
        if (item.SaveEntry is { } entry)
        {
            entry.PurchasesToday++;
            item.Offer?.Purchased(entry, contexts.Create());

            // The goods are saved already. Without the count, a limited offer could be bought again after a crash.
            saves.SaveData();
        }

        GiveRewards(bought, source.OrNone());
        Delivered?.Invoke();
    }

    private void GiveRewards(IStoreItem item, SceneObject? source)
    {
        Log.D($"purchased {item.ID}");
        var contents = item.GetContents();
        rewards.PrepareToDispenseCoinsFromReward(contents, source);
        AsyncUtil.FireAndForget(rewards.DispensePreparedCoinsFromRewardAsync(contents));
        AsyncUtil.FireAndForget(rewards.ProcessAllRewardsAsync());
    }
}
