using Engine.Json;

namespace Lattix.Saving;

/// <summary>A currency that is paid out day by day, from the transaction that holds it.</summary>
public sealed class RewardEntryTrustFund : RewardEntry
{
    /// <param name="lastDateWithdrawn">The first of all dates when nothing has been paid yet.</param>
    public RewardEntryTrustFund(
        CurrencyType currency,
        int totalAmount,
        int amountPerDay,
        int withdrawn = 0,
        DateTime lastDateWithdrawn = default
    )
        : base(totalAmount)
    {
        if (amountPerDay < 1)
            throw new ArgumentException("amountPerDay must be greater than 0", nameof(amountPerDay));

        Currency = currency;
        AmountPerDay = amountPerDay;
        Withdrawn = withdrawn;
        LastDateWithdrawn = lastDateWithdrawn;
    }

    public CurrencyType Currency { get; }

    public int AmountPerDay { get; }

    public int Withdrawn { get; private set; }

    public DateTime LastDateWithdrawn { get; private set; }

    /// <summary>The next payment, whenever it is due.</summary>
    public int Withdrawable => Math.Min(AmountPerDay, Amount - Withdrawn);

    public DateTime NextWithdrawalDate => LastDateWithdrawn.Date.AddDays(1);

    public override string Key => KeyOf("TrustFund", $"{Currency}.{AmountPerDay}");

    /// <summary>Pays at most once a day. Missed days are not paid later.</summary>
    public bool Withdraw(DateTime now)
    {
        if (LastDateWithdrawn.Date >= now.Date || Withdrawn >= Amount)
            return false;

        Withdrawn += Withdrawable;
        LastDateWithdrawn = now.Date;
        return true;
    }

    /// <summary>A trust fund pays only from a transaction.</summary>
    public override void Apply(RewardDataContext context, string? source) { }

    /// <summary>The transaction pays from its own copy.</summary>
    public override RewardEntry GetEntryForTransaction() =>
        new RewardEntryTrustFund(Currency, Amount, AmountPerDay, Withdrawn, LastDateWithdrawn);

    public override string? GetDisplayString(RewardDataContext? context, bool includeQuantity)
    {
        var amount = includeQuantity ? Currency.ToString(Amount, shortStr: true) : Currency.GetConfiguration().DisplayName;
        return $"{amount} over {Amount / AmountPerDay} days";
    }

    public override void AddToDictionary(JsonMap dictionary)
    {
        var fund = new JsonMap
        {
            [RewardDataParser.FundTypeKey] = Currency.ToString(),
            [RewardDataParser.AmountKey] = Amount,
            [RewardDataParser.FundPaymentKey] = AmountPerDay,
        };
        if (Withdrawn > 0)
        {
            fund[RewardDataParser.FundWithdrawnKey] = Withdrawn;
            fund[RewardDataParser.FundDateKey] = LastDateWithdrawn.ToString("O");
        }

        AddToList(dictionary, RewardDataParser.TrustFundKey, fund);
    }

    public override RewardEntry? Combine(RewardEntry other) => new RewardEntryTrustFund(Currency, SumWith(other), AmountPerDay);

    public override ContentStatus GetContentStatus(RewardDataContext context) => ContentStatus.ContainsContents;
}
