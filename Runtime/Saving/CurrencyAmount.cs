namespace Lattix.Saving;

/// <summary>So much of a currency: a price, a fee, a reward.</summary>
public record struct CurrencyAmount(CurrencyType Currency, int Amount);
