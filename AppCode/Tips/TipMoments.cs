/*
 * Connects events of rewards, the garage and crates to TipsService. BecomeCurrentGame subscribes,
 * and the handlers pick a tip and, where it speaks of an item, pass that item's name and icon.
 * Whether a first-time tip still opens is decided in TipsService, so most handlers ask without
 * checking.
 */
using Lattix.Saving;
using PDLX.Crates;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.Rewards;
using PDLX.StateMachine.GaragePage;

namespace PDLX.Tips;

/// <summary>Shows the tips that belong to rewards, crates and the garage when their moment comes.</summary>
internal sealed class TipMoments(
    TipsService tips,
    AppConfiguration configuration,
    SaveData.GameData gameData,
    RewardProcessingService rewards,
    GarageController garage,
    CrateService crates,
    MainGarageState.TransitionToEditCarState editCarTransition
)
{
    private const string CrateSource = "crateOpened";
    private const int EditCarVisitsBeforeDragTip = 3;

    /// <summary>The subscriptions end with the save game, to which all these services belong.</summary>
    public void BecomeCurrentGame()
    {
        // These lambdas are not kept, so they cannot be unsubscribed. A second call on the same
        // services would run the handlers twice.
        rewards.DefaultRewardShown += () => tips.ShowTip(TipIds.FirstCarPartUnlock, "rewardShown");
        rewards.NewCarUnlockShown += () => tips.ShowTip(TipIds.FirstCarRestorationProgress, "carUnlock");
        rewards.CarRestorationCompletedShown += () => tips.ShowTip(TipIds.CarRestorationComplete, "carRestorationCompleted");
        rewards.PostDispenseCoinsAndProcessCompletions += reward => ShowCrewTip(reward, "rewardCompletions");
        garage.VehicleBodyChanged += _ => tips.ShowTip(TipIds.NewCarDifference, "vehicleBodyChanged");
        crates.CrateOpened += OnCrateOpened;
        editCarTransition.FinishTransition += (_, _) => OnEditCarOpened();
    }

    private static IEnumerable<string> ItemIdsOf(RewardData? reward) => reward?.GetInventory().Select(static entry => entry.ItemID) ?? [];

    private void OnCrateOpened(Crate crate, RewardData reward)
    {
        // OfType drops nulls and items of other types, and only the first match is used. A crate
        // with three new parts still asks for one tip, about the first.
        if (ItemIdsOf(reward).Select(configuration.FindPartUpgradedWith).OfType<VehiclePart>().FirstOrDefault() is { } first)
            tips.ShowTip(TipIds.FirstPartUnlocked, CrateSource, first.Name, first.Icon);
        // Independent of the part tip, so one crate can ask for both.
        ShowCrewTip(reward, CrateSource);
    }

    private void ShowCrewTip(RewardData? reward, string source)
    {
        if (ItemIdsOf(reward).Select(configuration.Inventory.Get).OfType<CrewMember>().FirstOrDefault() is { } member)
            tips.ShowTip(TipIds.FirstCrewMember, source, member.Name, member.Icon);
    }

    private void OnEditCarOpened()
    {
        // The count rises only while the tip is unseen, because && stops before the increment.
        // Visits one and two only count, and the third makes it 3 >= 3 and asks for the tip. If
        // that tip is still queued at the fourth visit, ShowTip skips the repeat.
        if (!tips.HasSeenTip(TipIds.PartsDragAndDrop) && ++gameData.Tips.EditPartsOpenCount >= EditCarVisitsBeforeDragTip)
            tips.ShowTip(TipIds.PartsDragAndDrop, "partList");
    }
}
