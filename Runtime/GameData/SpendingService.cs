namespace Lattix.GameData;

/// <summary>Pays a price of several components atomically.</summary>
public sealed class SpendingService
{
    public bool CanAfford(IEnumerable<ISpendable> amounts) => !GetUnaffordableAmounts(amounts).Any();

    public bool Spend(IEnumerable<ISpendable> amounts)
    {
        ISpendable[] all = [.. amounts];
        return CanAfford(all) && Array.TrueForAll(all, static amount => amount.Spend());
    }

    /// <summary>The costs that the player cannot pay. Costs in the same currency or item are added up first.</summary>
    public IEnumerable<ISpendable> GetUnaffordableAmounts(IEnumerable<ISpendable> amounts)
    {
        var earlier = new Dictionary<string, long>();
        foreach (var amount in amounts)
        {
            var id = amount.ToString("I");
            var needed = earlier[id] = earlier.GetValueOrDefault(id) + amount.Amount;
            if (!amount.CanAfford() || GetSpendableBalance(amount) < needed)
                yield return amount;
        }
    }

    private static int GetSpendableBalance(ISpendable amount) =>
        amount is SpendableCurrencyAmount { Currency: var currency } ? currency.DisplayBalance : amount.Balance;
}
