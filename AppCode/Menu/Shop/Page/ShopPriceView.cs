using Engine.UI.Graphics;
using Lattix.GameData;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Icons;
using PDLX.Menu.Balances;

namespace PDLX.Menu.Shop.Page;

/// <summary>The foot of a card: the button with the price while the offer can be bought, and a sold-out plate otherwise.</summary>
public sealed class ShopPriceView : Component
{
    public required GameButton BuyButton { get; init; }

    /// <summary>Hidden unless the price is in a currency of the game.</summary>
    public required Image CurrencyIcon { get; init; }

    public required SceneObject SoldOutArea { get; init; }

    public Label Cost => BuyButton.Title!;

    public SceneObject AvailableArea => BuyButton.SceneObject;

    public void Show(ShopItem item, string? cost)
    {
        Cost.Text = cost ?? "";
        AvailableArea.IsActive = item.IsAvailable;
        SoldOutArea.IsActive = !item.IsAvailable;

        CurrencyIcon.SceneObject.IsActive = false;
        if (item is { StoreItem: CurrencyCostStoreItem { Price: { } price }, Display.CostDisplayOverride: null or "" })
            ShowIcon(price.Currency.IconName());
    }

    private void ShowIcon(string name)
    {
        CurrencyIcon.Sprite = GameIcons.Find(name);
        CurrencyIcon.Color = GameIcons.ColorOf(name) ?? Palette.Chalk;
        CurrencyIcon.SceneObject.IsActive = true;
    }
}
