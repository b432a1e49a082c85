using Lattix.Saving;

namespace PDLX.FlyingCoins;

/// <summary>The coins of a currency. Their amount is held back from the displayed balance until they land.</summary>
public sealed class CurrencyFlyingCoinType : ScriptableFlyingCoinType, IFlyingCoinType
{
    public CurrencyType CurrencyType { get; set; }

    /// <summary>Changes the amount that is held back from the displayed balance. The offset is never positive.</summary>
    public static void AddOffset(Currency currency, int amount)
    {
        if (amount == 0)
            return;

        currency.Offset += amount;
        if (currency.Offset <= 0)
            return;

        Log.E("Total coin offsets can only be negative.");
        currency.Offset = 0;
    }

    public void PrepareToDispenseCoins(RewardDataContext context, int amount) => AddOffset(GetCurrency(context), -amount);

    public void CancelDispenseCoins(RewardDataContext context, int amount)
    {
        if (amount > 0)
            AddOffset(GetCurrency(context), amount);
        else
            GetCurrency(context).Offset = 0;
    }

    public void CoinCollected(RewardDataContext context, int amount) => AddOffset(GetCurrency(context), amount);

    private Currency GetCurrency(RewardDataContext context) => context.Currency.GetCurrency(CurrencyType);
}
