/*
 * Gathers the injected services into a ShopOfferContext, adding variables, a new random generator
 * and the current time. Now is fixed when Create runs, so a context held while a dialog is open
 * keeps the earlier time.
 */
using Lattix.Ads.IncentivizedVideos;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.Time;
using PDLX.GameData;

namespace PDLX.Menu.Shop;

/// <summary>Creates a new context for each roll, restore and purchase.</summary>
public sealed class ShopOfferContextFactory(
    AppConfiguration configuration,
    EvaluatorVariablesFactory variables,
    IInstantiator instantiator,
    RewardDataContext rewardContext,
    ITimeSource time,
    MessageQueueManager messages,
    Func<IncentivizedVideoLoader> videoLoader
)
{
    public ShopOfferContext Create()
    {
        var evaluator = variables.Create();
        // Gives formulas a value before a count is known; ShopCheckout replaces it with the save
        // entry's count when it buys.
        evaluator[ShopPageModel.PurchasesToday] = 0;
        return new ShopOfferContext
        {
            Evaluator = evaluator,
            Rng = new SeededRandom(),
            AppConfiguration = configuration,
            Instantiator = instantiator,
            RewardDataContext = rewardContext,
            Now = time.Now,
            MessageQueueManager = messages,
            VideoLoader = videoLoader,
        };
    }
}
