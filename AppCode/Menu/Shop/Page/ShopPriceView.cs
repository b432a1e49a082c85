using System.Collections;
using System.Globalization;
using Engine.Assets;
using Engine.Drawing;
using Engine.Injection;
using Engine.Json;
using Engine.Text;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.Ads;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Players;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.Content;
using Lattix.Util.Time;
using Lattix.Util.UI;
using PDLX.Analytics;
using PDLX.GameData;
using PDLX.Gameplay.Sounds;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Icons;
using PDLX.Kit.Motion;
using PDLX.Kit.Painting;
using PDLX.Kit.Sounds;
using PDLX.Menu.Balances;
using PDLX.Menu.ContentElements;
using PDLX.Menu.Garage.Parts;
using PDLX.Menu.Widgets;
using PDLX.SaveData;
using PDLX.Screens;
using PDLX.Teams;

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
