namespace Lattix.Purchases;

public enum ProductType
{
    Consumable = 0,
    NonConsumable = 1,
}

/// <summary>A product that the game asks the platform's store for.</summary>
/// <param name="StoreSpecificId">The store's own name for it.</param>
public sealed record ProductDefinition(string Id, string StoreSpecificId, ProductType Type)
{
    public ProductDefinition(string id, ProductType type)
        : this(id, id, type) { }
}

/// <summary>What players read about a product, in their language and currency.</summary>
public sealed record ProductMetadata(
    string LocalizedTitle,
    string LocalizedDescription,
    string LocalizedPriceString,
    string IsoCurrencyCode,
    decimal LocalizedPrice
);

/// <summary>A payment as the store has recorded it.</summary>
/// <param name="IsCanceled">The money was given back.</param>
public sealed record StorePurchase(string TransactionID, DateTime Date, bool IsCanceled = false);

/// <summary>A product in the platform's store.</summary>
public sealed class StoreProduct(ProductDefinition definition, ProductMetadata metadata)
{
    public ProductDefinition Definition => definition;

    public ProductMetadata Metadata => metadata;

    /// <summary>What the player has paid and the game has not confirmed yet. The store keeps it up to date.</summary>
    public StorePurchase? Purchase { get; set; }

    public string? TransactionID => Purchase?.TransactionID;
}
