using Lattix.DependencyInjection;

namespace PDLX.Menu.Shop.Page;

/// <summary>The views of the shop's items. It builds them a few at a time, and keeps them while the same items are shown.</summary>
/// <param name="templates">Holds the templates, each named after its display type.</param>
internal sealed class ShopItemViewList(
    IInstantiator instantiator,
    SceneObject templates,
    SceneObject content,
    Action<IShopItemView, ShopItem> clicked
)
{
    private readonly List<IShopItemView> views = [];
    private List<ShopItem> items = [];

    public bool IsEmpty => items.Count == 0;

    public bool IsComplete => views.Count == items.Count;

    /// <summary>The views built so far, in the order of the page.</summary>
    public IEnumerable<(IShopItemView View, ShopItem Item)> Built => views.Zip(items);

    /// <summary>Leaves out hidden items and those without a template.</summary>
    public void SetItems(IEnumerable<ShopItem> all)
    {
        var before = items;
        items = [.. all.Where(item => !item.IsHidden && FindTemplate(item) is not null)];
        if (items.Select(Identify).SequenceEqual(before.Select(Identify)))
            return;

        foreach (var view in views)
            view.SceneObject.Discard();

        views.Clear();
    }

    /// <summary>Builds the view of the next item; call it only while the list is not complete.</summary>
    public (IShopItemView View, ShopItem Item) BuildNext()
    {
        var index = views.Count;
        var copy = instantiator.Instantiate(FindTemplate(items[index])!, content)!;
        copy.Name = Identify(items[index]).Id ?? copy.Name;
        var view = copy.GetComponent<IShopItemView>()!;
        view.Clicked += () => clicked(view, items[index]);
        views.Add(view);
        return (view, items[index]);
    }

    private static (string? Type, string? Id) Identify(ShopItem item) => (item.Type, item.Header?.ID ?? item.StoreItem?.ID);

    private SceneObject? FindTemplate(ShopItem item)
    {
        var type = item.Type == ShopDisplayKeys.ValueItem ? ShopDisplayKeys.SingleItem : item.Type;
        return templates.Children.FirstOrDefault(template => template.Name == type);
    }
}
