namespace Lattix.Saving;

public interface ICurrencyAmount
{
    CurrencyType CurrencyType { get; }

    int Amount { get; }
}

/// <summary>An amount of a currency: a price, a fee, a reward.</summary>
public record struct CurrencyAmount(CurrencyType Currency, int Amount) : ICurrencyAmount
{
    readonly CurrencyType ICurrencyAmount.CurrencyType => Currency;

    /// <summary>As players read it.</summary>
    public override readonly string ToString() => Currency.ToString(Amount, shortStr: false);
}
