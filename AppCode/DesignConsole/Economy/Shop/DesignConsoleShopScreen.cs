using Engine.Injection;
using PDLX.Menu.Shop;

namespace PDLX.DesignConsole.Economy.Shop;

/// <summary>Rolls today's shop anew, and edits the shop's configuration in memory.</summary>
public sealed class DesignConsoleShopScreen : SaveGameCheatScreen
{
    /// <summary>Kept here, so that the sections stay open from one visit of their list to the next.</summary>
    private readonly HashSet<ShopConfiguration.ShopItemList> expanded = [];

    [InjectedProperty]
    private ShopPageModel ShopPage { get; set; } = null!;

    protected override void Build()
    {
        var shop = Configuration.Shop;
        AddButton("Refresh", ShopPage.ForceRefreshShop);
        AddIntTextField(
            "Max Minutes For Seconds Display",
            () => shop.MaxMinutesForSecondsDisplay,
            minutes => shop.MaxMinutesForSecondsDisplay = minutes
        );
        AddFloatTextField(
            "Navigation Selected Threshold",
            () => shop.NavigationSelectedThreshold,
            value => shop.NavigationSelectedThreshold = value
        );
        AddFloatTextField("Scroll Speed", () => shop.ScrollSpeed, speed => shop.ScrollSpeed = speed);
        AddScreenButton("Shop Items", () => new ShopSectionsScreen(shop.ShopItems, expanded));
    }
}
