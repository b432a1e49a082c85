/*
 * Registers the services behind rewards, crates, currencies and purchases with the container it is
 * given, so that they can be built from one another's constructors.
 */
using Engine.Injection;
using Lattix.GameData;
using Lattix.Saving;
using PDLX.Crates;
using PDLX.Crates.Slots;
using PDLX.Currencies;
using PDLX.FlyingCoins;
using PDLX.Menu.Garage.Model;
using PDLX.Purchases;

namespace PDLX.Rewards;

/// <summary>The services that grant and present rewards, crates included.</summary>
internal static class RewardServices
{
    public static void AddPerSave(Container container)
    {
        container.AddShared<PDLXRewardDataContext>();
        // Library code asks for the base type and the game's code for the derived one; both need
        // the same context.
        container.AddForward<RewardDataContext, PDLXRewardDataContext>();
        // Its constructor takes the context, finalizer, coins, announcer and crate service that
        // are registered here, so it cannot be built without them.
        container.AddShared<RewardProcessingService>();
        container.AddShared<RewardFinalizer>();
        container.AddShared<RewardPerShineManager>();
        container.AddShared<RewardCoins>();
        container.AddShared<UnlockAnnouncer>();
        container.AddShared<FlyingCoinService>();
        container.AddShared<CarRestorationModel>();
        container.AddShared<ProjectPartConverter>();
        container.AddShared<CrateService>();
        container.AddShared<CrateZapper>();
        container.AddShared<CrateSlotModel>();
        container.AddShared<CrateSlotController>();
        // Registered under the base type, since that is what PDLXRewardDataContext asks for.
        container.AddShared<CurrencyManager, PDLXCurrencyManager>();
        container.AddShared<ZapManager>();
        container.AddShared<IPurchaseResultFactory, PDLXPurchaseResultFactory>();
        container.AddShared<ShortageNotice>();
    }
}
