using Lattix.Ads.IncentivizedVideos;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.GameData;

namespace PDLX.Menu.Shop;

/// <summary>The services and values with which offers are rolled, restored and bought.</summary>
public sealed class ShopOfferContext
{
    /// <summary>The variables of the offers' formulas.</summary>
    public required EvaluatorVariables Evaluator { get; init; }

    public required Random Rng { get; init; }

    public required AppConfiguration AppConfiguration { get; init; }

    public required IInstantiator Instantiator { get; init; }

    public required RewardDataContext RewardDataContext { get; init; }

    public required DateTime Now { get; init; }

    public required MessageQueueManager MessageQueueManager { get; init; }

    public required Func<IncentivizedVideoLoader> VideoLoader { get; init; }
}
