/*
 * Checks two crate records in the save: the opening whose results were not yet shown, which must
 * outlive a restart, and the history of openings, which is limited in length.
 */
using Lattix.Saving;
using PDLX.Crates;
using PDLX.GameData;
using PDLX.SaveData;

namespace Tests.AppCode.SaveData;

public sealed class CrateRecordTests : IDisposable
{
    private readonly TestGame game = new();

    private Crate Crate => game.Catalogue.Inventory.GetItems<Crate>()[0];

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_crate_that_was_not_shown_survives_a_restart_with_its_zap()
    {
        var parts = game.Catalogue.Inventory.GetItems<EngineVehiclePart>();
        game.Data.PendingCrateData.Save(Crate, [new(parts[0], 4, 0, null), new(new RewardEntryCurrency(CurrencyType.Cash, 50))]);
        // The slot is found by the part it holds, here parts[0], and then gets the new part,
        // amount and alternatives. The cash slot must stay as it is.
        game.Data.PendingCrateData.UpdateSlotAfterZap(parts[0].ID, parts[1].ID, 6, [parts[2].ID]);

        game.Restart();

        var (zapped, cash) = (game.Data.PendingCrateData.SlotResults[0], game.Data.PendingCrateData.SlotResults[1]);
        // The save has to lead back to the catalogue's own crate object, not to a copy.
        Assert.Same(Crate, game.Data.PendingCrateData.Crate);
        Assert.Equal(
            (parts[1].ID, 6, parts[2].ID, null),
            (zapped.VehiclePartID, zapped.Amount, Assert.Single(zapped.AlternatePartIDs!), zapped.GenericReward)
        );
        Assert.Equal(50, cash.GenericReward!.GetCurrency(CurrencyType.Cash)!.Amount);
    }

    [Fact]
    public void The_history_keeps_the_newest_openings()
    {
        // Records one opening more than fits, each with a different amount, so that the dropped
        // one can be recognised.
        for (var cash = 1; cash <= CrateHistoryData.MaxEntries + 1; cash++)
            game.Data.CrateHistory.Record(Crate, [new(new RewardEntryCurrency(CurrencyType.Cash, cash))]);

        Assert.Equal(CrateHistoryData.MaxEntries, game.Data.CrateHistory.Entries.Count);
        // Entries run from oldest to newest: the opening with 1 cash is gone and the one with 2 is
        // now first.
        Assert.EndsWith(" x2\n", game.Data.CrateHistory.Entries[0].Summary, StringComparison.Ordinal);
    }
}
