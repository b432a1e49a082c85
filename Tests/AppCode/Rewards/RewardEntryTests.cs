/*
 * Takes rewards from JSON text to their display, their saved form and their effect on the game's
 * services. Read turns the text into a RewardData, and Context hands the entries the services they
 * need when they are shown or applied. Most checks compare entries as text, the others look at
 * balances, crate slots and the save after Apply.
 */
using Engine.Json;
using Lattix.Saving;
using PDLX.Crates;
using PDLX.Crates.Slots;
using PDLX.GameData;
using PDLX.Missions;
using PDLX.RaceEvents;
using PDLX.Rewards;
using PDLX.Rewards.Entries;
using PDLX.SaveData;

namespace Tests.AppCode.Rewards;

public sealed class RewardEntryTests : IDisposable
{
    private readonly TestGame game = new();

    private RewardDataContext Context => game.Get<RewardDataContext>();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Numbers may be written as text, but a fraction such as 2.5 gives no entry. A driver level-up
    /// counts as 1 even when its value is false. In a crate list, equal names are added up and the
    /// number 5 is skipped. Three heat show as three flames, seven as one flame and a number.
    /// </summary>
    [Theory]
    [InlineData("""{"heat":"3"}""", "3 Reward.Heat", "🔥🔥🔥")]
    [InlineData("""{"heat":7}""", "7 Reward.Heat", "🔥7")]
    [InlineData("""{"heat":2.5}""", "", "")]
    [InlineData("""{"driverLevelUp":false}""", "1 Reward.Level", "Driver Level Up")]
    [InlineData("""{"seasonProgress":20}""", "20 Reward.SeasonProgress", "🏷20")]
    [InlineData("""{"Dice":-2}""", "-2 Reward.Currency.Dice", "-2 Dice")]
    [InlineData("""{"crateSlot":"GoldCrate"}""", "1 Reward.CrateSlot.GoldCrate", "Gold Crate")]
    [InlineData("""{"crateSlot":["a",5,"a","b"]}""", "2 Reward.CrateSlot.a, 1 Reward.CrateSlot.b", "a x2, b")]
    [InlineData("""{"crateSlot":[{"id":"a","amt":1,"advanceCrateLoop":true,"index":4}]}""", "1 Reward.LoopingCrate.Index4.a", "a")]
    public void The_games_rewards_are_read_shown_and_survive_a_save(string json, string entries, string shown)
    {
        var reward = Read(json);

        Assert.Equal(entries, string.Join(", ", reward));
        Assert.Equal(shown, string.Join(", ", reward.Select(entry => entry.GetDisplayString(Context, includeQuantity: true))));
        // Writes the reward out and reads it again; the same entries must come back, including the
        // index of a looping crate.
        Assert.Equal(entries, string.Join(", ", Read(reward.ToString())));
    }

    [Fact]
    public void Each_kind_reaches_its_service()
    {
        // The multiplier acts on what is paid out and not on the entry: 5 + 6 stay 11 in the
        // reward, and 11 * 1.5 = 16.5 is paid as 16 dice.
        game.Get<EvaluatorVariablesFactory>().Template["DicePayoutMultiplier"] = 1.5;
        game.SetBalance(CurrencyType.Dice, 0);
        game.Get<HeatManager>().RefreshHeatExpiration();
        var reward = Read("""{"Dice":5,"heat":2,"driverLevelUp":1,"seasonProgress":4}""")
            .AddRange(Read("""{"Dice":6,"driverLevelUp":1}"""));

        Assert.True(reward.Apply(Context, "test"));

        Assert.Equal((16, 2, 2), (game.Balance(CurrencyType.Dice), game.Data.Player.Heat, game.Data.Player.Level));
        Assert.Equal(4, game.Get<MissionsController>().SeasonProgress);
        Assert.Equal("11 Dice x1.5", reward.GetCurrency(CurrencyType.Dice)!.GetDisplayString(Context, includeQuantity: true));
    }

    [Fact]
    public void The_crate_loop_moves_on_only_for_crates_that_found_a_slot()
    {
        var crates = game.Get<CrateService>();
        var slots = game.Get<CrateSlotModel>();
        // Takes one slot with a crate from outside the loop, which must not move the loop on.
        new RewardData { new RewardEntryCrateSlot("GoldCrate") }.Apply(Context, "test");

        // Five tokens meet three free slots, so two crates find no place.
        crates.SelectCrates(new RewardData().AddInventory("CrateToken", 5)).Apply(Context, "test");

        Assert.Equal(["GoldCrate", "BiscuitTin", "BiscuitTin", "BronzeCrate"], slots.GetSlots().Select(static slot => slot.ItemID));
        // The next crate follows the last one that was placed. Had the two rejected crates
        // counted, the loop would stand further on.
        Assert.Equal("SilverCrate", crates.GetSlottedCrate(new RewardData().AddInventory("CrateToken", 1))!.CrateID);
        // With all slots taken, a further crate cannot be delivered, and the reward reports that
        // its contents do not exist.
        Assert.False(Read("""{"crateSlot":"GoldCrate"}""").ContentsExist(Context));
    }

    [Fact]
    public void Amounts_that_are_added_up_stop_at_the_largest_number()
    {
        // Two billion twice is above int.MaxValue (2147483647). Plain int addition would wrap
        // round to -294967296, so the sum has to stop at the limit.
        const string Huge = """{"Cash":2000000000,"Dice":2000000000,"heat":2000000000,"inv":[{"id":"CrewSlot","amt":2000000000}]}""";

        Assert.All(Read(Huge).AddRange(Read(Huge)), static entry => Assert.Equal(int.MaxValue, entry.Amount));
    }

    [Fact]
    public void Everything_that_the_catalogue_pays_has_a_picture()
    {
        // Kinds of reward that race events need not pay are added by hand, so that their pictures
        // are checked too.
        var paid = game
            .Catalogue.RaceEvents.GetItems<RaceEvent>()
            .SelectMany(static race => race.Rewards)
            .Concat(
                Read(
                    """{"heat":1,"seasonProgress":1,"driverLevelUp":1,"crateSlot":"RubyCrate","inv":"BigLenny,TripleHatUpgradeMaterial,Project_Hobnail"}"""
                )
            );

        Assert.All(paid, entry => Assert.NotNull(RewardPictures.Describe(entry, game.Catalogue)?.Icon));
    }

    /// <summary>
    /// Works only for text whose root is a JSON object; the cast throws for a list or a plain
    /// value.
    /// </summary>
    private static RewardData Read(string json) => RewardDataParser.Instance.ConstructFromDictionary((JsonMap)JsonText.Parse(json)!)!;
}
