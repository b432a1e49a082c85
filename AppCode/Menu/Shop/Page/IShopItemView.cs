namespace PDLX.Menu.Shop.Page;

/// <summary>A header or card on the shop's page.</summary>
public interface IShopItemView
{
    event Action? Clicked;

    SceneObject SceneObject { get; }

    /// <summary>Called again whenever the item's price or availability may have changed.</summary>
    void Initialize(ShopItem item, string? cost);
}
