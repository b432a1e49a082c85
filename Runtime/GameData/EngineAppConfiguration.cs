using Engine.Injection;
using Engine.Json;
using Lattix.DependencyInjection;

namespace Lattix.GameData;

/// <summary>
/// The root of the catalogue. A game derives from it and adds databases and settings of its own; remote configuration reaches
/// all of them by their names, and adds new items.
/// </summary>
public class EngineAppConfiguration : Configuration, IAppConfiguration, IInjectionCallback
{
    private Action<object>? injectDependencies;

    public InventoryItemDatabase Inventory { get; set; } = new();

    public ExpirableItemDatabase Expirables { get; set; } = new();

    public StoreItemDatabase Store { get; set; } = new();

    public PromoCodeDatabase UniversalCodes { get; set; } = new();

    public InAppPurchaseDatabase InAppPurchases { get; set; } = new();

    IInventoryItemDatabase IAppConfiguration.Inventory => Inventory;

    IExpirableItemDatabase IAppConfiguration.Expirables => Expirables;

    IStoreItemDatabase IAppConfiguration.Store => Store;

    IPromoCodeDatabase IAppConfiguration.UniversalCodes => UniversalCodes;

    IInAppPurchaseDatabase IAppConfiguration.InAppPurchases => InAppPurchases;

    /// <summary>The contracts under which services find this configuration, besides its own class.</summary>
    protected virtual IEnumerable<Type> RegistrationTypes => [typeof(IAppConfiguration)];

    public virtual bool DoesInventoryItemExist(string? id) => Inventory.Get(id) is not null;

    public override void Install(Container container)
    {
        base.Install(container);
        foreach (var contract in RegistrationTypes)
            container.AddInstance(contract, this);
    }

    /// <summary>Hands on the services to the databases, which hand them on to their items.</summary>
    public virtual void PostInject(Action<object> inject)
    {
        injectDependencies = inject;
        foreach (var field in SerializedField.Of(GetType()))
        {
            if (field.IsPublic && typeof(IInjectOnLoad).IsAssignableFrom(field.Type) && field.GetValue(this) is { } database)
                inject(database);
        }
    }

    public override void HandleConfigOverrideCompleted(JsonMap otherConfig)
    {
        // New items come first, so that everything else can refer to them.
        var created = NewItems.Create(this, otherConfig);
        CreateNewAssetsForDictionary(this, otherConfig);
        ApplyDictionary(this, otherConfig);
        foreach (var item in created)
            injectDependencies?.Invoke(item);
    }
}
