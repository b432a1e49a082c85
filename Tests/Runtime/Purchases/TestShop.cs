using Engine.Assets;
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.Device;
using Lattix.Util.Net.Services;
using PDLX.Server;
using PDLX.Server.Store;
using PDLX.Startup;
using Tests.Runtime.Saving;

namespace Tests.Runtime.Purchases;

/// <summary>Sells cash for money, through the platform's store and its services.</summary>
public sealed class TestShop : IDisposable
{
    private readonly TestServices services;

    public TestShop()
    {
        BuildInfoSource.Initialize();
        var device = Economy.World.Device;
        device.ShippedAssetsPath = Path.Combine(AppContext.BaseDirectory, "Environments", "test");
        Payments = new StoreLedger(Path.Combine(device.PersistentDataPath, "store"));
        var gate = new PlayerGate(Economy.Services.Resolve<WebServiceSettings>(), "test");
        services = new TestServices(Economy.World, new PurchaseService(gate), new StoreService(gate, Payments));
        Economy.Services.AddInstance<IAuthService>(
            new TestAccount(
                "driver",
                () => PlayerToken.Create("driver", World.Time.GetUtcNow(), Economy.Services.Resolve<WebServiceSettings>().TokenKey)
            )
        );

        Product = DataAsset.Create<InAppPurchase>("Jar");
        Product.ProductID = "gold.jar";
        Economy.Catalogue.InAppPurchases.Load([Product]);
        Item = DataAsset.Create<IAPStoreItem>("jar");
        Item.Product = Product;
        Item.SetContents(new RewardData().AddCurrency(CurrencyType.Cash, 450));
        Economy.Catalogue.Store.Load([Item]);
    }

    public TestEconomy Economy { get; } = new();

    public InAppPurchase Product { get; }

    public IAPStoreItem Item { get; }

    /// <summary>What the store remembers.</summary>
    public StoreLedger Payments { get; }

    public string Customer => NativePlugin.Current.AndroidID!;

    public int Cash => Economy.Game.Currency.GetCurrency(CurrencyType.Cash).Balance;

    public List<string> Results { get; } = [];

    /// <inheritdoc cref="TestServices.Intercept"/>
    public Func<HttpRequestMessage, HttpResponseMessage?>? Intercept
    {
        set => services.Intercept = value;
    }

    /// <summary>Lets the game ask the store for its products.</summary>
    public void Open()
    {
        _ = Economy.Game;
        Economy
            .World.Scene.Create("dialogs")
            .AddComponent(new DialogRoot { MessageQueueManager = Economy.Services.Resolve<MessageQueueManager>() });
        Economy.Services.Inject(Economy.Catalogue);
        Economy.World.AdvanceUntil(() => Product.Validity == InAppPurchaseValidity.Valid, "the products");
    }

    /// <param name="answer">The button that the player presses in the store.</param>
    public void Buy(string answer)
    {
        var ended = Results.Count;
        Item.Purchase(Economy.Store, "shop")
            .HandlePurchaseResult(() => Results.Add("success"), () => Results.Add("failure"), () => Results.Add("cancel"));
        Economy.World.AdvanceUntil(() => Economy.World.World.Gui.Press(answer) || Results.Count > ended, "the store");
        Economy.World.AdvanceUntil(() => Results.Count > ended, "the result");
    }

    public void Dispose()
    {
        Economy.World.AdvanceUntil(() => services.IsIdle, "the services");
        Economy.Dispose();
        services.Dispose();
    }
}
