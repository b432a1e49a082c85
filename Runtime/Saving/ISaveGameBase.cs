using Lattix.Saving.DataStorage;
using Lattix.Util.VKS;

namespace Lattix.Saving;

/// <summary>A loaded save game as its services see it.</summary>
public interface ISaveGameBase
{
    IdentityData Identity { get; }

    GameDataBase GameDataBase { get; }

    MergedTransactionData Transactions { get; }

    CurrencyManager Currency { get; }

    ExpirablesManager Expirables { get; }

    InventoryManager Inventory { get; }

    /// <summary>Gives a service of this save game.</summary>
    T Resolve<T>()
        where T : class;

    /// <summary>Lets formulas read this save game.</summary>
    /// <param name="context">Null for all formulas that have no save game of their own.</param>
    void AddToContext(EvaluatorVariables? context = null);

    /// <summary>Removes this save game from the context, unless another has replaced it there.</summary>
    void RemoveFromContext(EvaluatorVariables? context = null);

    /// <summary>A new context for formulas about this save game.</summary>
    EvaluatorVariables AsContext();
}
