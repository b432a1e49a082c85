using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.Analytics;
using PDLX.Gameplay.Sounds;

namespace PDLX.Menu.Shop.Page;

/// <summary>The shop's page. It builds its headers and cards anew whenever the items change.</summary>
public sealed class ShopPageView : Component, IInjectOnLoad, IInjectionCallback
{
    private readonly List<IShopItemView> views = [];

    /// <summary>Kept until the page is active and built, because the request comes with the click that opens it.</summary>
    private string? requestedHeaderId;

    private bool isOutdated = true;
    private float arrangedViewHeight;

    public required ShopNavigation Navigation { get; init; }

    public required ShopLayoutifier Layout { get; init; }

    /// <summary>Holds the templates, each named after its display type.</summary>
    public required SceneObject Templates { get; init; }

    public required SceneObject EmptyNotice { get; init; }

    [InjectedProperty]
    private ShopPageModel Model { get; set; } = null!;

    [InjectedProperty]
    private ShopPurchasePrompt Prompt { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    [InjectedProperty]
    private GeneralAudioManager Audio { get; set; } = null!;

    private float ViewHeight => Navigation.Scroller.View.Rect.Size.Y;

    public void PostInject(Action<object> inject)
    {
        Unsubscribe();
        Model.RefreshShop += OnRefreshShop;
        Model.ScrollToSection += OnScrollToSection;
    }

    public string? FormatCost(ShopItem item) => Prompt.FormatCost(item);

    public void OnClickedItem(IShopItemView view, ShopItem item, string? cost) => Prompt.OnClickedItem(view.SceneObject, item, cost);

    public void OnScrollToSection(string headerId) => RequestApplyScrollToSectionHeader(headerId);

    /// <summary>Replaces an earlier request that is still waiting.</summary>
    public void RequestApplyScrollToSectionHeader(string? headerId)
    {
        if (!string.IsNullOrEmpty(headerId))
            requestedHeaderId = headerId;
    }

    public void PlayErrorSound() => Audio.PlayErrorTone();

    public void PlayButtonSound() => Audio.PlayNormalButtonClick();

    public void RefreshDisplay()
    {
        isOutdated = false;
        Navigation.Scroller.StopScrolling();
        RemoveViews();

        OrderedDictionary<string, ShopSectionHeaderView> headers = [];
        foreach (var item in Model.GetShopItems().Where(static item => !item.IsHidden))
        {
            if (AddView(item) is not ShopSectionHeaderView view || item.Header is not { } header)
                continue;

            headers.TryAdd(header.ID, view);
            if (header.HasTimer)
                view.SetEndTime(Model.NextRefreshTime);
        }

        EmptyNotice.IsActive = views.Count == 0;
        Arrange();
        Navigation.SetRuntimeScrollTargets([.. headers.Values]);
        Navigation.SetHeaderIdToScrollTarget(headers);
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
        else if (arrangedViewHeight != ViewHeight)
            Arrange();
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

    /// <summary>Leaves room below the last section, so that its tab can bring it to the top.</summary>
    private void Arrange()
    {
        arrangedViewHeight = ViewHeight;
        Layout.Refresh();
        if (views.OfType<ShopSectionHeaderView>().LastOrDefault() is { } last)
            Layout.Rect.SetSize(Layout.Rect.Size with { Y = Math.Max(Layout.Rect.Size.Y, ViewHeight - last.Rect.AnchoredPosition.Y) });
    }

    private void RemoveViews()
    {
        foreach (var view in views)
        {
            view.SceneObject.IsActive = false;
            view.SceneObject.Destroy();
        }

        views.Clear();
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
        var cost = FormatCost(item);
        view.Initialize(item, cost);
        view.Clicked += () => OnClickedItem(view, item, cost);
        views.Add(view);
        return view;
    }
}
