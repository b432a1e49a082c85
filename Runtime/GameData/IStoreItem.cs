using Lattix.Saving;
using Lattix.Util.VKS;

namespace Lattix.GameData;

/// <summary>Something that a player can buy.</summary>
public interface IStoreItem : IItem
{
    /// <summary>The condition under which the item is offered; null means always.</summary>
    SerializableExpression? Available { get; }

    /// <summary>The condition under which the item is hidden; null means never.</summary>
    SerializableExpression? Hidden { get; }

    string? Description { get; }

    string[]? Tags { get; set; }

    /// <summary>What is bought with money; null when it is paid for in the game.</summary>
    IInAppPurchase? Product { get; }

    int Quantity { get; }

    /// <summary>Its details are still being fetched.</summary>
    bool IsLoading { get; }

    /// <summary>The ID of the first item that it contains.</summary>
    string? PrimaryInventoryItem { get; }

    RewardData GetContents();

    /// <summary>Everything that it costs in the game.</summary>
    /// <param name="source">Where in the game it would be bought.</param>
    ISpendable[] GetPrice(StoreItemContext storeItemContext, string? source);

    /// <summary>Its prices as players read them.</summary>
    string[] GetDisplayPrice(StoreItemContext storeItemContext);

    bool HasTag(string tag) => Tags?.Contains(tag) ?? false;

    /// <param name="storeItemContext">Lets the condition ask about a save game.</param>
    /// <param name="context">More that the condition can read.</param>
    bool GetAvailable(StoreItemContext? storeItemContext, EvaluatorVariables? context);

    /// <inheritdoc cref="GetAvailable"/>
    bool GetHidden(StoreItemContext? storeItemContext, EvaluatorVariables? context);

    /// <summary>It costs money, and the platform's store does not know it.</summary>
    bool HasInvalidProduct();

    /// <summary>Lets the player buy it. The result tells the player of a failure by itself.</summary>
    /// <param name="location">Where in the game it is bought.</param>
    /// <param name="restoring">Delivers what was paid for earlier, whether it is still offered or not.</param>
    IPurchaseResult Purchase(
        StoreItemContext storeItemContext,
        string location,
        EvaluatorVariables? context = null,
        bool restoring = false
    );

    bool IncludesItem(IInventoryItem inventoryItem);

    bool IncludesExpirable(IExpirableItem expirableItem);
}

public interface IStoreItemDatabase : IItemDatabase<IStoreItem>
{
    IReadOnlyList<IStoreItem> GetItems(string tag);
}
