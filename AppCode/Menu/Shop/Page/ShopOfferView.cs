using Lattix.DependencyInjection;

namespace PDLX.Menu.Shop.Page;

/// <summary>The card of an offer. A press anywhere on it counts as one on its price.</summary>
public abstract class ShopOfferView : Component, IShopItemView, IInjectOnLoad
{
    public event Action? Clicked;

    public required ShopPriceView Price { get; init; }

    public virtual void Initialize(ShopItem item, string? cost) => Price.Show(item, cost);

    public void Click() => Clicked?.Invoke();
}
