namespace Lattix.Purchases;

/// <param name="Products">What the game asks for first.</param>
public sealed record StoreConfiguration(IStoreModule Module, IReadOnlyCollection<ProductDefinition> Products);

/// <summary>Connects the game to the platform's store.</summary>
public interface IEnginePurchasingInitializer
{
    void Initialize(IStoreListener storeListener, StoreConfiguration builder);
}

public sealed class DefaultEnginePurchasingInitializerImpl : IEnginePurchasingInitializer
{
    public void Initialize(IStoreListener storeListener, StoreConfiguration builder) =>
        builder.Module.Initialize(storeListener, builder.Products);
}
