/*
 * Tests how shop offers pick an item, save it as an entry and build it again from that entry.
 * PickItem returns item and entry together, ResolveItem must later get the same item from the
 * entry or null if it no longer exists, and Purchased changes the entry. CreateContext gathers
 * what offers need from the test economy, and takes the time at the moment it is called.
 */
using Engine.Assets;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Util.Time;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Menu.Shop;
using Tests.Runtime.Saving;

namespace Tests.AppCode.Menu.Shop;

public sealed class ShopOfferTests : IDisposable
{
    private readonly TestEconomy economy = new();
    private readonly AppConfiguration catalogue = new();
    private readonly PartRarity rare = DataAsset.Create<PartRarity>("Rare");

    public void Dispose() => economy.Dispose();

    /// <summary>
    /// At level 3 "PlayerLevel - 2" weighs 1 and is selectable, while a missing, zero or negative
    /// weight is not. An empty condition counts as available, and "PlayerLevel &gt; 3" just fails.
    /// </summary>
    [Theory]
    [InlineData(null, null, false)]
    [InlineData("0", null, false)]
    [InlineData("-1", null, false)]
    [InlineData("PlayerLevel - 2", "", true)]
    [InlineData("1", "PlayerLevel > 3", false)]
    [InlineData("1", "PlayerLevel > 2", true)]
    public void Offers_come_when_they_weigh_something_and_are_available(string? weight, string? available, bool expected)
    {
        var offer = new ShopLiteralOffer
        {
            SelectionWeight = weight,
            Available = available,
            StoreItem = new CurrencyCostStoreItem(),
        };
        var variables = new EvaluatorVariables { ["PlayerLevel"] = 3.0 };

        Assert.Equal(expected, offer.CanSelect(variables));
        offer.StoreItem = null;
        Assert.False(offer.CanSelect(variables));
    }

    [Fact]
    public void Material_is_offered_for_parts_that_the_player_has()
    {
        // Lantern is rare but not owned and Organ is owned but epic, which leaves Whistle as the
        // only possible pick.
        AddPart("Lantern", rare);
        AddPart("Whistle", rare);
        AddPart("Organ", DataAsset.Create<PartRarity>("Epic"));
        economy.Game.Inventory.AwardInGame("Whistle", 1);
        economy.Game.Inventory.AwardInGame("Organ", 1);
        var offer = DataAsset.Create<ShopPartsOffer>("Daily");
        (offer.Rarity, offer.Quantity, offer.Price) = (rare, 8, new StoreItemCurrencyPrice { PriceString = "900" });

        var (item, entry) = offer.PickItem(CreateContext())!.Value;

        Assert.Equal(
            ("Daily_WhistleUpgradeMaterial", "Whistle", "card", 8),
            (item.StoreItem!.ID, entry.Metadata, item.Type, item.Quantity)
        );
        Assert.Equal(8, item.StoreItem.GetContents().GetInventory("WhistleUpgradeMaterial")?.Amount);
        // The entry alone must lead back to the same item, as it is what the save keeps.
        Assert.Equal(item.StoreItem.ID, offer.ResolveItem(CreateContext(), entry)?.StoreItem?.ID);

        // Without its rarity the part no longer suits the offer, so the saved entry becomes void
        // and there is nothing new to pick.
        catalogue.Inventory.Get<VehiclePart>("Whistle")!.Rarity = null;
        Assert.Null(offer.ResolveItem(CreateContext(), entry));
        Assert.Null(offer.PickItem(CreateContext()));
    }

    /// <summary>
    /// Weights 3 and 1 give silver 3 / (3 + 1) = 0.75. An empty silver weight still takes part, a
    /// negative one never wins, and two zeros yield no crate.
    /// </summary>
    [Theory]
    [InlineData("3", "1", 0.75)]
    [InlineData("", "0", 1.0)]
    [InlineData("-2", null, 0.0)]
    [InlineData("0", "0", null)]
    public void Chance_decides_which_free_crate_there_is(string? silver, string? gold, double? silverShare)
    {
        var offer = CreateFreeCrate();
        (offer.SilverWeight, offer.GoldWeight) = (silver, gold);
        // One context serves all picks, because each new one starts its random numbers from the
        // same seed and would repeat the first draw.
        var context = CreateContext();

        var picks = Enumerable.Range(0, 2000).Select(_ => offer.PickItem(context)?.Item.StoreItem).ToArray();

        if (silverShare is { } share)
            Assert.InRange(picks.Count(crate => crate == offer.SilverCrate) / 2000.0, share - 0.05, share + 0.05);
        else
            Assert.All(picks, Assert.Null);
    }

    [Fact]
    public void A_free_crate_is_gone_for_some_hours_once_it_is_taken()
    {
        var offer = CreateFreeCrate();
        var (fresh, entry) = offer.PickItem(CreateContext())!.Value;
        Assert.True(fresh.IsAvailable);

        // Writes the next available time into the entry, so the same entry has to be used from
        // here on.
        offer.Purchased(entry, CreateContext());

        Assert.True(ShopFreeCrateOffer.TryGetNextAvailable(entry, out var next));
        Assert.Equal(economy.Clock.Now.AddHours(4), next);
        Assert.False(offer.ResolveItem(CreateContext(), entry)!.IsAvailable);
        // Exactly the moment of return, which counts because the crate's condition uses "<=". The
        // context below must be a new one to see the changed clock.
        economy.Clock.Now = next;
        Assert.True(offer.ResolveItem(CreateContext(), entry)!.IsAvailable);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("silver")]
    [InlineData("[1]")]
    [InlineData("""{"ID":"silver","NextAvailableTime":"soon"}""")]
    public void What_nobody_can_read_is_no_crate(string? metadata)
    {
        // Covers missing and empty data, text that is not JSON, JSON of the wrong shape and a time
        // that cannot be parsed. None of them may throw.
        var entry = new ShopItemSaveEntry { Kind = ShopItemSaveKind.FreeCrate, Metadata = metadata };
        Assert.False(ShopFreeCrateOffer.TryGetNextAvailable(entry, out _));
        Assert.Null(CreateFreeCrate().ResolveItem(CreateContext(), entry));
    }

    /// <summary>
    /// Both conditions need NextAvailableTime, which comes from the entry, and Now, which comes
    /// from the context.
    /// </summary>
    private static ShopFreeCrateOffer CreateFreeCrate() =>
        new()
        {
            SilverCrate = new CurrencyCostStoreItem { Available = "NextAvailableTime <= Now" },
            GoldCrate = new CurrencyCostStoreItem { Available = "NextAvailableTime <= Now" },
        };

    /// <summary>
    /// Names the material after the part, so "Whistle" gets "WhistleUpgradeMaterial", the ID the
    /// tests look for.
    /// </summary>
    private void AddPart(string id, PartRarity rarity)
    {
        var part = DataAsset.Create<VehiclePart>(id);
        (part.Rarity, part.UpgradeMaterial) = (rarity, DataAsset.Create<InventoryItem>($"{id}UpgradeMaterial"));
        catalogue.Inventory.Insert(part, after: null);
    }

    /// <summary>
    /// Now is given twice, in seconds for the expressions and as a date for the offers, and both
    /// come from the same clock so that they agree.
    /// </summary>
    private ShopOfferContext CreateContext() =>
        new()
        {
            Evaluator = new EvaluatorVariables { ["Now"] = TimeUtil.ToSecondsSince1970(economy.Clock.Now) },
            Rng = new Random(1),
            AppConfiguration = catalogue,
            Instantiator = economy.Game.Resolve<IInstantiator>(),
            RewardDataContext = economy.Rewards,
            Now = economy.Clock.Now,
            MessageQueueManager = economy.Game.Resolve<MessageQueueManager>(),
            VideoLoader = static () => throw new InvalidOperationException("No offer shows a video here."),
        };
}
