namespace Lattix.Saving.DataStorage;

/// <summary>Holds what a save game has earned and spent of each currency.</summary>
public interface ICurrencyData
{
    int GetBalance(CurrencyType type) => GetEarned(type) - GetSpent(type);

    int GetEarned(CurrencyType type);

    void SetEarned(CurrencyType type, int value);

    void Earn(CurrencyType type, int amount);

    int GetSpent(CurrencyType type);

    void SetSpent(CurrencyType type, int value);

    void Spend(CurrencyType type, int amount);
}
