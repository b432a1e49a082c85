/*
 * Checks what a reward holds and what becomes of it: how it is read from the short form and from
 * the older list of entries, how its entries merge, compare and cancel out, and how it is handed
 * to the player. The reading tests compare the written text, so they cover the parser and the
 * writer together. The tests that apply rewards share one economy per test instance, with its
 * game, catalogue and reward context, and it is disposed after the test. The trust fund test needs
 * no game, since the caller passes in the date.
 */
using Engine.Json;
using Lattix.Saving;
using Lattix.Saving.Serialization;

namespace Tests.Runtime.Saving;

public sealed class RewardDataTests : IDisposable
{
    private readonly TestEconomy economy = new();

    public void Dispose() => economy.Dispose();

    /// <summary>
    /// The first text is read and the second is what the reward writes back. "5 * 2" is evaluated
    /// to 10, while a broken formula drops its currency and a zero is not written. Halves go to the
    /// even neighbour: 2.5 gives 2 and 3.5 gives 4. Repeated ids add up, and an amount of 1 is
    /// written as the bare id. A generic item joins an inventory entry of the same id, so 3 + 1
    /// gives 4. Trust funds without a usable type are dropped, and a missing "pay" becomes 1.
    /// </summary>
    [Theory]
    [InlineData("""{"Cash":100,"Gold":"5 * 2"}""", """{"Cash":100,"Gold":10}""")]
    [InlineData("""{"Cash":-50,"Gold":0,"Dice":"no formula +","other":1}""", """{"Cash":-50}""")]
    [InlineData("""{"Cash":2.5,"Gold":3.5}""", """{"Cash":2,"Gold":4}""")]
    [InlineData("""{"inv":"a,b,a"}""", """{"inv":[{"id":"a","amt":2},"b"]}""")]
    [InlineData("""{"inv":{"id":"a","amt":3},"gen":["a",null,7]}""", """{"inv":[{"id":"a","amt":4}]}""")]
    [InlineData("""{"gen":["a"],"inv":[{"id":"b","amt":-1}],"exp":["s","s"]}""", """{"gen":["a"],"exp":["s"]}""")]
    [InlineData("""{"tf":[{"typ":"Gold","amt":1000},{"amt":5},{"typ":"0","amt":5}]}""", """{"tf":[{"typ":"Gold","amt":1000,"pay":1}]}""")]
    [InlineData("""{"real":{"id":"x","name":""}}""", "{}")]
    [InlineData(
        """{"real":{"id":"x","name":"Cap","verificationCode":"c"}}""",
        """{"real":{"id":"x","name":"Cap","verificationCode":"c"}}"""
    )]
    public void Reading_and_writing(string read, string written)
    {
        var reward = RewardDataParser.Instance.ConstructFromDictionary(JsonText.TryParseMap(read))!;

        Assert.Equal(written, reward.ToString());
    }

    [Fact]
    public void Old_saves_list_the_entries_with_their_members()
    {
        // No entry names its kind; the members that are present tell it, such as ExpirableItemID
        // or AmountPerDay. The numbers stand for currencies, 0 for Cash and 1 for Gold. The last
        // entry has a member that fits no kind, so it leaves no trace in the result.
        const string stored = """
            {"Entries":[{"Amount":5,"Type":1},{"Amount":-7,"Type":0},{"Amount":2,"ItemID":"a"},{"Amount":1,"ItemID":"b","Generic":true},
            {"Amount":1,"ExpirableItemID":"s"},{"Amount":100,"Currency":1,"AmountPerDay":10,"Withdrawn":0},
            {"Amount":1,"ID":"x","Name":"Cap","VerificationCode":"c"},{"Amount":1,"Fuel":3}]}
            """;

        var reward = ReflectionDeserializer.DeserializeFromJSON<RewardData>(stored)!;

        Assert.Equal(
            """{"Gold":5,"Cash":-7,"inv":[{"id":"a","amt":2}],"gen":["b"],"exp":["s"],"tf":[{"typ":"Gold","amt":100,"pay":10}],"real":{"id":"x","name":"Cap","verificationCode":"c"}}""",
            reward.ToString()
        );
    }

    [Fact]
    public void Equal_things_become_one_entry_and_prizes_stay_apart()
    {
        // Cash 50 and the spending of 50 sum to zero, which removes the entry, so no currency key
        // is expected below. The generic hood joins the plain one, 2 + 1 = 3.
        var reward = new RewardData().AddCurrency(CurrencyType.Cash, 50).AddInventory("hood", 2).AddInventory("hood", 1, isGeneric: true);
        reward.Add(RewardEntryCurrency.Spend(CurrencyType.Cash, 50), allowNegative: true);
        // The two prizes share the name that forms their key but differ in id, so they remain two
        // entries with equal keys.
        reward.AddRealItem("1", "Cap", "a").AddRealItem("2", "Cap", "b");

        Assert.Equal(["Reward.Inventory.hood", "Reward.RealPrize.Cap", "Reward.RealPrize.Cap"], reward.Select(static entry => entry.Key));
        Assert.Equal(3, reward.GetInventory("hood")!.Amount);
        Assert.Throws<ArgumentException>(() => new RewardEntryInventory("hood", 0));
    }

    [Fact]
    public void An_entry_that_fails_costs_the_player_no_other()
    {
        // The error has to be announced before Apply logs it. The failing entry sits between two
        // good ones, which shows that the entries after it are still given.
        economy.World.ExpectError("There is no expirable item 'withdrawn'");
        var reward = new RewardData().AddInventory("hood", 1).AddExpirable("withdrawn").AddCurrency(CurrencyType.Gold, 3);

        Assert.True(reward.Apply(economy.Rewards, "race"));
        Assert.Equal((1, 3), (economy.Game.Inventory["hood"], economy.Game.Inventory["Gold"]));
    }

    [Fact]
    public void A_reward_is_given_as_soon_as_something_of_it_can_be()
    {
        // Cash is filled to its limit, so a reward of 5 Cash has nothing it can give and Apply
        // returns false.
        economy.Cash.MaxBalance = "100";
        var game = economy.Game;
        game.Currency.GetCurrency(CurrencyType.Cash).AwardInGame(100, "race");
        var reward = new RewardData().AddCurrency(CurrencyType.Cash, 5);
        Assert.False(reward.Apply(economy.Rewards, "race"));

        // The same reward now also holds things that fit. Apply returns true although the Cash
        // part still adds nothing and the balance stays at 100.
        reward.AddCurrency(CurrencyType.Gold, 3).AddInventory("hood", 2).AddExpirable("sponsor");
        Assert.True(reward.ContentsExist(economy.Rewards));
        Assert.True(reward.Apply(economy.Rewards, "race"));
        Assert.Equal((100, 3, 2), (game.Inventory["Cash"], game.Inventory["Gold"], game.Inventory["hood"]));
        Assert.Equal(TimeSpan.FromDays(1), game.Expirables.GetCurrentTimeRemaining("sponsor"));

        reward.Add(RewardEntryCurrency.Spend(CurrencyType.Wrenches, 1), allowNegative: true);
        Assert.False(reward.IsValid(economy.Rewards));
        Assert.False(reward.AddInventory("unknown", 1).ContentsExist(economy.Rewards));
    }

    [Fact]
    public void Rewards_are_compared_by_what_is_in_them()
    {
        // Both hold the same entries in a different order, which must not count as a difference.
        var mine = new RewardData().AddCurrency(CurrencyType.Cash, 5).AddInventory("hood", 1);
        var same = new RewardData().AddInventory("hood", 1).AddCurrency(CurrencyType.Cash, 5);
        var other = new RewardData().AddCurrency(CurrencyType.Cash, 7);
        var differences = new List<Difference>();

        Assert.False(mine.DiffersFrom(same));
        Assert.True(mine.DiffersFrom(other));
        Assert.True(mine.HasNontrivialData());
        Assert.False(new RewardData().HasNontrivialData());
        // The argument is the earlier state and the receiver the later one, so Cash goes from "7"
        // to "5". An entry missing on one side appears as "null".
        mine.CollectDifferences(other, differences, "Prize", new CollectDifferencesContext());
        Assert.Equal([new("Prize.Reward.Currency.Cash", "7", "5"), new("Prize.Reward.Inventory.hood", "null", "1")], differences);
    }

    [Fact]
    public void A_trust_fund_pays_once_a_day_until_it_is_empty()
    {
        // The fund pays 100 per calendar day, not per 24 hours: two minutes after 23:59 it is the
        // next day and the total rises to 200. The visit after that gets the 50 that are left of
        // 250, and the last one gets nothing.
        var (fund, night) = (new RewardEntryTrustFund(CurrencyType.Gold, 250, 100), new DateTime(2030, 1, 1, 23, 59, 0));
        DateTime[] visits = [night, night, night.AddMinutes(2), night.AddDays(5), night.AddDays(6)];

        Assert.Equal(
            [100, 100, 200, 250, 250],
            visits.Select(visit =>
            {
                // The visits run in order on one fund, so each expected figure is the running
                // total and not the single payment.
                fund.Withdraw(visit);
                return fund.Withdrawn;
            })
        );
        Assert.Equal(0, fund.Withdrawable);
    }
}
