namespace Lattix.Saving.DataStorage;

/// <summary>The currencies that come from transactions and from services outside the game.</summary>
public interface ITransactionCurrencyData
{
    /// <summary>What the transactions hold; it is no part of the balance.</summary>
    int GetCurrency(CurrencyType type);

    int GetOfferwallMergedCurrency();

    int GetBrannocMergedCurrency(CurrencyType type);

    int GetOfferNetworkMergedCurrency();

    /// <summary>Takes a running total that the service reports on this device.</summary>
    /// <returns>How much has been added since the last report.</returns>
    int SetOfferwallTotal(int newTotal);

    /// <returns>The change, which may be negative.</returns>
    int SetBrannocTotal(CurrencyType type, int newTotal);

    /// <inheritdoc cref="SetOfferwallTotal"/>
    int SetOfferNetworkTotal(int newTotal);

    void SpendCurrencyAsTransaction(CurrencyType type, int amount, string transactionID);

    /// <returns>The amount that was there.</returns>
    int RemoveCurrencyFromTransaction(CurrencyType type, string transactionID);
}
