/*
 * Joins a TestEconomy to test services so that a purchase for money can run from the item through
 * the platform store to the payment ledger and back as 450 cash. The constructor signs in and
 * loads one product with one item. A test then calls Open, which waits until the product is valid,
 * and after that Buy, which presses a button in the store and adds the outcome to Results. Pay and
 * RefundAll change the ledger without telling the game.
 */
using Engine.Assets;
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Purchases;
using Lattix.Saving;
using Lattix.Startup;
using Lattix.Util.Net.Services;
using PDLX.Server.Identity;
using PDLX.Server.Store;
using Tests.Play.Network;
using Tests.Runtime.Saving;

namespace Tests.Runtime.Purchases;

/// <summary>Sells cash for money, through the platform's store and its services.</summary>
public sealed class TestShop : IDisposable
{
    private readonly TestServices services;
    private readonly string customer;

    public TestShop()
    {
        var device = Economy.World.Device;
        device.ShippedAssetsPath = Path.Combine(AppContext.BaseDirectory, "Environments", "test");
        services = new TestServices(Economy.World, new InstallationService(), new PurchaseService(), new StoreService());
        Economy.Services.AddInstance<IAuthService>(services.SignIn("driver"));
        // The account comes out of the installation token that the game's own backend client
        // obtains, so Pay and Unconfirmed work on the same customer as the game.
        customer = InstallationService.GetAccount(Economy.World.Await(Economy.Services.Resolve<IBackendApp>().GetInstallationTokenAsync()));

        Product = DataAsset.Create<InAppPurchase>("Jar");
        Product.ProductID = "gold.jar";
        Economy.Catalogue.InAppPurchases.Load([Product]);
        Item = DataAsset.Create<IAPStoreItem>("jar");
        Item.Product = Product;
        Item.SetContents(new RewardData().AddCurrency(CurrencyType.Cash, 450));
        Economy.Catalogue.Store.Load([Item]);
    }

    /// <summary>
    /// The initializer runs before the constructor body, which relies on the economy from its first
    /// line.
    /// </summary>
    public TestEconomy Economy { get; } = new();

    public InAppPurchase Product { get; }

    public IAPStoreItem Item { get; }

    public PlatformStore Store => Economy.Services.Resolve<PlatformStore>();

    /// <summary>The payments that the store has not seen delivered.</summary>
    public IReadOnlyList<Payment> Unconfirmed => services.Run(context => new StoreLedger(context, customer).GetUnconfirmed());

    public int Cash => Economy.Game.Currency.GetCurrency(CurrencyType.Cash).Balance;

    public List<string> Results { get; } = [];

    /// <inheritdoc cref="TestConnection.Intercept"/>
    public Func<HttpRequestMessage, HttpResponseMessage?>? Intercept
    {
        set => services.Connection.Intercept = value;
    }

    /// <summary>Takes a payment that the game does not hear of.</summary>
    public Payment Pay() => services.Run(context => new StoreLedger(context, customer).Pay(Product.ProductID!));

    /// <summary>
    /// The statement has no condition, so it cancels the payments of all customers in the database.
    /// </summary>
    public void RefundAll() => services.Run(static context => context.Db.Execute($"UPDATE payments SET is_canceled = 1"));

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
        // Results grows over several purchases, so the count from before this one shows when its
        // own result has arrived.
        var ended = Results.Count;
        Item.Purchase(Economy.Store, "shop")
            .HandlePurchaseResult(() => Results.Add("success"), () => Results.Add("failure"), () => Results.Add("cancel"));
        // The press is tried again until the button is there. The second condition ends the wait
        // when the purchase finishes without a question, which would otherwise leave nothing to
        // press.
        Economy.World.AdvanceUntil(() => Economy.World.World.Gui.Press(answer) || Results.Count > ended, "the store");
        Economy.World.AdvanceUntil(() => Results.Count > ended, "the result");
    }

    public void Dispose()
    {
        // The economy goes first, while the services it talks to still exist.
        Economy.Dispose();
        services.Dispose();
    }
}
