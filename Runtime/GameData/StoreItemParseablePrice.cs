using Lattix.Util.VKS;

namespace Lattix.GameData;

/// <summary>One price, written as a formula.</summary>
public abstract class StoreItemParseablePrice
{
    /// <summary>The price used when the formula's result is invalid.</summary>
    private const int Unaffordable = int.MaxValue;

    /// <summary>Weak, because prices live in the catalogue and an amount refers to the save game that would pay it.</summary>
    private readonly WeakReference<ISpendable?> latest = new(null);
    private SerializableExpression? formula;

    /// <summary>It may use variables of the game, and "$item" for the item itself.</summary>
    public string? PriceString { get; set; }

    /// <param name="source">Where in the game it would be spent.</param>
    public ISpendable GetPrice(StoreItemContext storeItemContext, string? source, EvaluatorVariables? context)
    {
        if (formula is null || formula.Expr != PriceString)
            formula = PriceString;

        var price = formula.IsEmpty ? double.NaN : formula.GetValue<double>(context);
        if (price is not (>= 0.0 and < Unaffordable))
        {
            Log.W($"The price \"{PriceString}\" is {price}, so nobody can pay it.");
            price = Unaffordable;
        }

        latest.TryGetTarget(out var current);
        current = CreateSpendable((int)price, storeItemContext, source, current);
        latest.SetTarget(current);
        return current;
    }

    public string GetDisplayPrice(StoreItemContext storeItemContext, EvaluatorVariables? context) =>
        GetPrice(storeItemContext, null, context).ToString("G");

    /// <param name="current">The last one, which is good enough if it says the same.</param>
    protected abstract ISpendable CreateSpendable(int amount, StoreItemContext storeItemContext, string? source, ISpendable? current);
}
