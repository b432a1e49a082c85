using Engine.Injection;
using Engine.UI;
using Lattix.DependencyInjection;
using PDLX.Analytics;

namespace PDLX.Menu.Shop.Page;

/// <summary>The shop's page. It builds its headers and cards anew whenever the items change.</summary>
public sealed class ShopPageView : Component, IInjectOnLoad, IInjectionCallback
{
    private readonly List<IShopItemView> views = [];

    /// <summary>Kept until the page is active and built, because the request comes with the click that opens it.</summary>
    private string? requestedHeaderId;
    private bool isOutdated = true;

    public required ShopNavigation Navigation { get; init; }

    public required ShopLayoutifier Layout { get; init; }

    /// <summary>Holds the templates, each named after its display type.</summary>
    public required SceneObject Templates { get; init; }

    [InjectedProperty]
    private ShopPageModel Model { get; set; } = null!;

    [InjectedProperty]
    private ShopPurchasePrompt Prompt { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    public void PostInject(Action<object> inject)
    {
        Unsubscribe();
        Model.RefreshShop += OnRefreshShop;
        Model.ScrollToSection += OnScrollToSection;
    }

    protected override void Start()
    {
        Model.RefreshDisplay();
        Model.CheckForLostPurchases();
        AnalyticsStoreEvents.StoreOpened();
    }

    protected override void Update()
    {
        if (isOutdated)
            RefreshDisplay();
        else if (requestedHeaderId is { } id)
        {
            requestedHeaderId = null;
            Navigation.ScrollToHeaderById(id);
        }
    }

    protected override void OnDestroyed() => Unsubscribe();

    private void Unsubscribe()
    {
        Model.RefreshShop -= OnRefreshShop;
        Model.ScrollToSection -= OnScrollToSection;
    }

    private void OnRefreshShop()
    {
        // A page that was never opened gets no call when its scene is unloaded.
        if (!this.IsAlive())
            Unsubscribe();
        isOutdated = true;
    }

    private void OnScrollToSection(string headerId) => requestedHeaderId = headerId;

    private void RefreshDisplay()
    {
        isOutdated = false;
        Navigation.Scroller.StopScrolling();
        foreach (var old in views)
        {
            old.SceneObject.IsActive = false;
            old.SceneObject.Destroy();
        }

        views.Clear();
        List<(ShopSectionHeaderConfigItem, RectTransform)> sections = [];
        foreach (var item in Model.GetShopItems().Where(static item => !item.IsHidden))
        {
            if (AddView(item) is not ShopSectionHeaderView view || item.Header is not { } header)
                continue;

            sections.Add((header, view.Rect));
            if (header.HasTimer)
                view.SetEndTime(Model.NextRefreshTime);
        }

        Layout.Refresh();
        Navigation.SetRuntimeScrollTargets(sections);
    }

    /// <returns>Null for a display type without a template.</returns>
    private IShopItemView? AddView(ShopItem item)
    {
        var type = item.Type == ShopDisplayKeys.ValueItem ? ShopDisplayKeys.SingleItem : item.Type;
        if (Templates.Children.FirstOrDefault(template => template.Name == type) is not { } original)
            return null;

        var copy = DI.Instantiate(original, Layout.SceneObject)!;
        copy.Name = item.Header?.ID ?? item.StoreItem?.ID ?? original.Name;
        var view = copy.GetComponent<IShopItemView>()!;
        var cost = Prompt.FormatCost(item);
        view.Initialize(item, cost);
        view.Clicked += () => Prompt.OnClickedItem(copy, item, cost);
        views.Add(view);
        return view;
    }
}
