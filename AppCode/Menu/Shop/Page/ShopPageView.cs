using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.Analytics;
using PDLX.Gameplay.Sounds;

namespace PDLX.Menu.Shop.Page;

/// <summary>The shop's page. It shows the model's items, and follows their changes.</summary>
public sealed class ShopPageView : Component, IInjectOnLoad, IInjectionCallback
{
    /// <summary>Building the whole page in one frame would make the menu stutter.</summary>
    private const int ViewsPerFrame = 3;

    /// <summary>The first views take several times as long, because their types are used for the first time. Each gets a frame.</summary>
    private const int ViewsBuiltAlone = 6;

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

    private ShopItemViewList Views =>
        field ??= new ShopItemViewList(DI, Templates, Layout.SceneObject, (view, item) => OnClickedItem(view, item, FormatCost(item)));

    private float ViewHeight => Navigation.Scroller.View.Rect.Size.Y;

    public void PostInject(Action<object> inject)
    {
        // A scene can be injected more than once.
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
        Views.SetItems(Model.GetShopItems());
        foreach (var (view, item) in Views.Built)
            Show(view, item);

        EmptyNotice.IsActive = Views.IsEmpty;
        Arrange();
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
        else if (!Views.IsComplete)
            BuildMoreViews();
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

    private void OnRefreshShop() => isOutdated = true;

    private void BuildMoreViews()
    {
        var count = Views.Built.Count() < ViewsBuiltAlone ? 1 : ViewsPerFrame;
        for (var built = 0; built < count && !Views.IsComplete; built++)
        {
            var (view, item) = Views.BuildNext();
            Show(view, item);
        }

        Arrange();
    }

    private void Show(IShopItemView view, ShopItem item)
    {
        view.Initialize(item, FormatCost(item));
        if (view is ShopSectionHeaderView header && item.Header is { HasTimer: true })
            header.SetEndTime(Model.NextRefreshTime);
    }

    private void Arrange()
    {
        OrderedDictionary<string, ShopSectionHeaderView> headers = [];
        foreach (var (view, item) in Views.Built)
        {
            if (view is ShopSectionHeaderView header)
                headers.TryAdd(item.Header!.ID, header);
        }

        // The room below the last section lets its tab bring it to the top.
        arrangedViewHeight = ViewHeight;
        Layout.Refresh();
        if (headers.Values.LastOrDefault() is { } last)
            Layout.Rect.SetSize(Layout.Rect.Size with { Y = Math.Max(Layout.Rect.Size.Y, ViewHeight - last.Rect.AnchoredPosition.Y) });

        Navigation.SetRuntimeScrollTargets([.. headers.Values]);
        Navigation.SetHeaderIdToScrollTarget(headers);
    }
}
