/*
 * Checks how items are counted, how an inventory is stored as JSON and how items with a time limit
 * add up. The tests act through the managers of the economy's game and move the economy's clock by
 * hand, so that no real time has to pass.
 */
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Serialization;

namespace Tests.Runtime.Saving;

public sealed class InventoryTests : IDisposable
{
    private readonly TestEconomy economy = new();

    private InventoryManager Items => economy.Game.Inventory;

    private IExpirableItem Sponsor => economy.Catalogue.Expirables.Get("sponsor")!;

    public void Dispose() => economy.Dispose();

    [Fact]
    public void The_first_single_item_is_a_mark_and_no_number()
    {
        Items.AwardInGame("hood", 1);
        // A single item is kept only as a mark of ownership, so its earned counter is still 0. The
        // second award turns the mark into a number, and the counter jumps to 2.
        Assert.Equal((1, 0, true), (Items["hood"], Items.Inventory.GetEarned("hood"), Items.OwnAny("hood")));

        Assert.False(Items.Spend("hood", 2));
        Items.AwardInGame("hood", 1);
        Assert.Equal((2, 2), (Items["hood"], Items.Inventory.GetEarned("hood")));

        Assert.True(Items.Spend("hood", 2));
        Assert.False(Items.OwnAny("hood"));
        // Two hoods were earned before, so the total would pass the range of an int. It has to
        // stop at int.MaxValue.
        Items.AwardInGame("hood", int.MaxValue);
        Assert.Equal(int.MaxValue, Items.GetTotalEarned("hood"));
    }

    [Fact]
    public void A_stored_inventory_comes_back_the_same()
    {
        Assert.False(new InventoryData().HasNontrivialData());
        Items.AwardInGame("hood", 1);
        Items.AwardInGame("wheel", 5);
        Items.Spend("wheel", 2);

        var json = ReflectionSerializer.SerializeToJSON(Items.Inventory);
        var read = ReflectionDeserializer.DeserializeFromJSON<InventoryData>(json)!;

        // Earned and spent are stored as separate counters, 5 and 2 for the 3 wheels left, and the
        // single hood appears only under "owned".
        Assert.Equal("""{"inventoryEarned":{"wheel":5},"inventorySpent":{"wheel":2},"owned":["hood"]}""", json);
        Assert.False(read.DiffersFrom(Items.Inventory));
        Assert.True(read.GetOwned("hood"));
        Assert.True(read.HasNontrivialData());
    }

    [Fact]
    public void New_time_begins_where_the_old_ends()
    {
        var (expirables, now) = (economy.Game.Expirables, economy.Clock.Now);
        Assert.Equal(TimeSpan.Zero, expirables.GetCurrentTimeRemaining(Sponsor));

        expirables.PurchaseInGame("sponsor");
        economy.Clock.Now = now.AddHours(6);
        expirables.PurchaseInGame("sponsor");
        // The first purchase runs until one day after now. The second, six hours later, adds its
        // day to that end and not to the clock, which gives two days.
        Assert.Equal(now.AddDays(2), expirables.GetExpirationDate(Sponsor));
        Assert.True(Sponsor.IsActive(expirables, now.AddDays(1)));

        economy.Clock.Now = now.AddDays(3);
        Assert.True(Sponsor.IsExpired(expirables, economy.Clock.Now));
        // The old time ended a day ago, so the new day counts from the clock and the gap is not
        // charged.
        expirables.PurchaseInGame("sponsor");
        Assert.Equal(TimeSpan.FromDays(1), expirables.GetCurrentTimeRemaining("sponsor"));
        Assert.Equal(TimeSpan.Zero, expirables.GetCurrentTimeRemaining("nothing"));
    }
}
