/*
 * Checks the ledger of transactions in a save: merging two copies, expiry, spending, trust fund
 * payouts and promised rewards. Each test works on the ledger of one economy with its own clock,
 * and further copies come from loading another save. Amounts are read back through the ledger or
 * the game, so the tests see the sum of what the transactions hold.
 */
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Serialization;

namespace Tests.Runtime.Saving;

public sealed class TransactionTests : IDisposable
{
    private readonly TestEconomy economy = new();

    /// <summary>
    /// Looked up in the current game at each use instead of being kept.
    /// </summary>
    private MergedTransactionData Ledger => economy.Game.Transactions;

    private DateTime Now => economy.Clock.Now;

    public void Dispose() => economy.Dispose();

    [Fact]
    public void Of_two_copies_the_later_one_counts_and_what_has_expired_stays_away()
    {
        var other = economy.Load().Transactions;
        // The number of hoods marks which copy won. "a" is later in the other copy, so its 2 wins;
        // "same" has equal dates, so the ledger's own 1 stays. "b" exists in the other copy alone
        // and is not taken over.
        Ledger.AddTransaction(Create("a", 1, Now));
        Ledger.AddTransaction(Create("same", 1, Now));
        other.AddTransaction(Create("a", 2, Now.AddMinutes(5)));
        other.AddTransaction(Create("same", 2, Now));
        other.AddTransaction(Create("b", 2, Now));
        // The first offerwall total is a starting point and earns nothing. The rise to 130 yields
        // 30, and the fall to 120 yields 0 and takes nothing back.
        Ledger.SetOfferwallTotal(100);
        Assert.Equal(30, Ledger.SetOfferwallTotal(130));
        Assert.Equal(0, Ledger.SetOfferwallTotal(120));
        // This total does follow a fall, from 50 to 40. After the merge the 50 of the other copy
        // counts.
        Ledger.SetBrannocTotal(CurrencyType.Gold, 50);
        Assert.Equal(-10, Ledger.SetBrannocTotal(CurrencyType.Gold, 40));
        other.SetBrannocTotal(CurrencyType.Gold, 50);

        Ledger.Merge(other);

        Assert.Equal(
            [("a", 2), ("same", 1)],
            Ledger.AllTransactions.Select(static transaction => (transaction.Identifier, transaction.GetInventory("hood")))
        );
        Assert.Equal((30, 50), (Ledger.GetOfferwallMergedCurrency(), Ledger.GetBrannocMergedCurrency(CurrencyType.Gold)));

        Ledger.SetTransactionExpirationDate("a", Now.AddDays(1));
        // An entry is removed at the very moment of its expiration date, not just after it.
        Ledger.CleanExpiredTransactions(Now.AddDays(1));
        Assert.Equal("same", Assert.Single(Ledger.AllTransactions).Identifier);
        // Asking for an expiration as early as now does not bring it that close; the date stays
        // more than a day ahead.
        Ledger.SetTransactionExpirationDate("same", Now);
        Assert.True(Ledger.AllTransactions[0].ExpirationDate > Now.AddDays(1));
    }

    [Fact]
    public void What_was_spent_and_paid_out_in_a_transaction_survives_storing()
    {
        // Both calls book on the same transaction, so it holds 3 - 5 = -2 hoods. The negative
        // amount has to survive storing.
        Ledger.AddInventoryAsTransaction("hood", 3, "booked", generic: false);
        Ledger.SpendInventoryAsTransaction("hood", 5, "booked");
        Ledger.AddTransaction(new TransactionData("fund", Now) { Contents = new RewardData().AddTrustFund(CurrencyType.Gold, 70, 20) });
        // The first call pays the daily 20 of 70 and leaves 50; the second finds nothing due on
        // the same day.
        Assert.True(Ledger.WithdrawAll(Now));
        Assert.False(Ledger.WithdrawAll(Now));

        var stored = ReflectionSerializer.SerializeToJSON(Ledger);
        var read = economy.Load(transactions: ReflectionDeserializer.DeserializeFromJSON<MergedTransactionData>(stored)).Transactions;

        Assert.False(read.DiffersFrom(Ledger));
        Assert.Equal(
            (-2, 20, 50),
            (read.GetInventory("hood"), read.GetCurrency(CurrencyType.Gold), read.GetTotalRemainingTrustFundBalance(CurrencyType.Gold))
        );
        // The day of the last payout is stored as well, otherwise loading would allow a second
        // one.
        Assert.False(read.WithdrawAll(Now));
        Assert.Equal(-2, read.RemoveInventoryFromTransaction("hood", "booked"));
    }

    [Fact]
    public void A_promised_transaction_counts_once_it_is_claimed()
    {
        var sponsor = economy.Catalogue.Expirables.Get("sponsor")!;
        var promised = new TransactionData("code", Now) { Contents = new RewardData().AddExpirable("sponsor") };
        Ledger.AddUnclaimedTransaction(promised);
        // Adding the promised transaction once more must not make it count, so there is still no
        // expiration date.
        Ledger.AddTransaction(promised);
        Assert.Equal(default, economy.Game.Expirables.GetExpirationDate(sponsor));

        // The claim brings one day of the sponsor and the purchase adds another, which makes two
        // days from now.
        Ledger.ClaimTransaction(promised);
        economy.Game.Expirables.PurchaseInGame(sponsor);
        Assert.Equal(Now.AddDays(2), economy.Game.Expirables.GetExpirationDate(sponsor));
        Ledger.ClearTransactions(economy.Catalogue, economy.Game);
        Assert.Equal(0, Ledger.Count);
    }

    /// <summary>
    /// The date decides between copies in a merge, so callers choose it with care.
    /// </summary>
    private static TransactionData Create(string id, int hoods, DateTime date) =>
        new(id, date) { Contents = new RewardData().AddInventory("hood", hoods) };
}
