/*
 * Holds what items for sale have in common: contents, price formulas, conditions for being offered
 * or hidden, and the way into a purchase. Prices and conditions are formulas that are evaluated at
 * each call, prices with the item itself as a variable and conditions with the save game's
 * variables. Subclasses supply the prices and may override contents, quantity and conditions.
 * Purchase leaves the work to a StoreItemHandler made for this item.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.Purchases;
using Lattix.Saving;
using Lattix.Util.VKS;
using Lattix.Util.VKS.Parser;

namespace Lattix.GameData;

/// <summary>The base of whatever can be bought.</summary>
public abstract class StoreItem : Item, IStoreItem, IInjectOnLoad
{
    private const string ItemName = "$item";

    [Serialized]
    private string? description;

    [Serialized]
    private RewardData contents = [];
    /// <summary>
    /// Created by the first Purchase and kept for later ones, so items that nobody buys need none.
    /// </summary>
    private StoreItemHandler? handler;

    /// <summary>Price formulas may read these of their item.</summary>
    static StoreItem()
    {
        // A static constructor runs once, before the first store item is created, so the names are
        // registered before an item can evaluate its price.
        ScriptTypes.Register(typeof(IItem), nameof(ID));
        ScriptTypes.Register(typeof(IStoreItem), nameof(Quantity), nameof(PrimaryInventoryItem));
    }

    public string[]? Tags { get; set; }

    public SerializableExpression? Available { get; set; }

    public SerializableExpression? Hidden { get; set; }

    public string? Description
    {
        get => description;
        set => description = value;
    }

    public InAppPurchase? Product { get; set; }

    IInAppPurchase? IStoreItem.Product => Product;

    public virtual int Quantity => 1;

    public virtual bool IsLoading => false;

    public string Group => string.Join(", ", Tags ?? []);

    /// <summary>
    /// The ID of the first inventory entry in the contents, so their order matters; null when they
    /// hold no inventory items.
    /// </summary>
    public string? PrimaryInventoryItem => GetContents().GetInventory().FirstOrDefault()?.ItemID;

    protected abstract IEnumerable<StoreItemParseablePrice> Prices { get; }

    [InjectedProperty]
    private Func<IStoreItem, StoreItemHandler> CreateHandler { get; set; } = null!;

    public virtual RewardData GetContents() => contents;

    public void SetContents(RewardData rewardData) => contents = rewardData;

    /// <summary>The contents in a reward of its own, which the caller may change.</summary>
    public virtual RewardData GetRewardData(StoreItemContext storeItemContext) => new(GetContents());

    public ISpendable[] GetPrice(StoreItemContext storeItemContext, string? source)
    {
        // New variables for each call, so "$item" never leaks into a context of the caller.
        var context = new EvaluatorVariables();
        context.SetContextValue(ItemName, this);
        // The array is filled at once, so every formula is evaluated here and the result has one
        // amount per price, in the order of Prices.
        return [.. Prices.Select(price => price.GetPrice(storeItemContext, source, context))];
    }

    public virtual string[] GetDisplayPrice(StoreItemContext storeItemContext) =>
        [.. GetPrice(storeItemContext, null).Select(static price => price.ToString("G"))];

    /// <summary>
    /// Without a formula the item is available, whereas GetHidden takes a missing formula to mean
    /// not hidden. An item with neither is therefore offered and shown.
    /// </summary>
    public virtual bool GetAvailable(StoreItemContext? storeItemContext, EvaluatorVariables? context) =>
        Available is null or { IsEmpty: true } || Available.GetValue<bool>(CreateSaveGameContext(storeItemContext, context));

    public virtual bool GetHidden(StoreItemContext? storeItemContext, EvaluatorVariables? context) =>
        Hidden is { IsEmpty: false } && Hidden.GetValue<bool>(CreateSaveGameContext(storeItemContext, context));

    /// <summary>
    /// An item without a product is not invalid.
    /// </summary>
    public bool HasInvalidProduct() => Product is { Validity: InAppPurchaseValidity.Invalid };

    public virtual IPurchaseResult Purchase(
        StoreItemContext storeItemContext,
        string location,
        EvaluatorVariables? context = null,
        bool restoring = false
    ) => (handler ??= CreateHandler(this)).Purchase(storeItemContext, location, context, restoring);

    public bool IncludesItem(IInventoryItem inventoryItem) => GetContents().GetInventory(inventoryItem.ID) is not null;

    public bool IncludesExpirable(IExpirableItem expirableItem) => GetContents().GetExpirable(expirableItem.ID) is not null;

    private static EvaluatorVariables? CreateSaveGameContext(StoreItemContext? storeItemContext, EvaluatorVariables? context)
    {
        if (storeItemContext is null)
            return context;
        if (context is null)
            return storeItemContext.SaveGame.AsContext();

        // Writes into the caller's own variables, so they still contain the save game's after the
        // call. Only a missing context is replaced by one from the save game.
        storeItemContext.SaveGame.AddToContext(context);
        return context;
    }
}
