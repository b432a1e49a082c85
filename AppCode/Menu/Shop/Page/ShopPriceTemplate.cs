using Engine.Text;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;

namespace PDLX.Menu.Shop.Page;

/// <summary>Builds the price button of a card, with the sold-out plate behind it.</summary>
internal static class ShopPriceTemplate
{
    public static ShopPriceView Add(SceneObject place, ButtonStyle style)
    {
        var soldOut = place.Fill();
        soldOut.AddSurface(Surfaces.NightPlate, leans: true).IsHitTarget = false;
        soldOut.Fill().AddText("Sold Out", Lettering.Display(17f), Palette.Steel, HorizontalAlignment.Center);

        // The page plays the sound, which depends on whether the offer can be bought.
        var button = place.Fill().AddButton("Buy", style, icon: "cash").Sounding(ButtonClickSound.ButtonSoundType.Silent);
        var price = new ShopPriceView
        {
            BuyButton = button,
            CurrencyIcon = button.Icon!,
            SoldOutArea = soldOut,
        };

        // The button would paint its icon in the colour of its text.
        button.Icon = null;
        return place.AddComponent(price);
    }
}
