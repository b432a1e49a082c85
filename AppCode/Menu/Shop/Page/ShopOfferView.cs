using Lattix.DependencyInjection;
using PDLX.Kit.Controls;

namespace PDLX.Menu.Shop.Page;

/// <summary>A card that shows its price while it can be bought, and is marked as sold out otherwise.</summary>
public abstract class ShopOfferView : Component, IShopItemView, IInjectOnLoad
{
    public event Action? Clicked;

    public required GameButton BuyButton { get; init; }

    public required SceneObject SoldOutArea { get; init; }

    public virtual void Initialize(ShopItem item, string? cost)
    {
        BuyButton.Title!.Text = cost ?? "";
        BuyButton.SceneObject.IsActive = item.IsAvailable;
        SoldOutArea.IsActive = !item.IsAvailable;
    }

    public void Click() => Clicked?.Invoke();
}
