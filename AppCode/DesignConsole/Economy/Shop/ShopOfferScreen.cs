/*
 * Presents one shop offer: first the fields that all offers share, then those of its concrete
 * type. The two formulas are edited on the offer object itself, so the shop's configuration in
 * memory changes at once. The selection toggle evaluates the offer against newly created variables
 * and thus serves as a check on the edited formulas.
 */
using Engine.Injection;
using Lattix.GameData;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Menu.Shop;

namespace PDLX.DesignConsole.Economy.Shop;

/// <summary>Shows one offer of the shop, and edits the formulas that decide whether it is chosen.</summary>
public sealed class ShopOfferScreen(ShopOffer offer) : SaveGameCheatScreen
{
    private const string None = "<none>";

    [InjectedProperty]
    private EvaluatorVariablesFactory Variables { get; set; } = null!;

    protected override void Build()
    {
        AddText(offer.ID);
        AddText("type:", offer.GetType().Name);
        // Only an indicator: the setter ignores clicks, because the value is computed from the
        // offer and the player's current variables.
        AddToggle("can select", () => offer.CanSelect(Variables.Create()), static _ => { });
        // An offer without a formula shows an empty field. The typed text is converted to an
        // expression on assignment.
        AddTextField("weight", () => offer.SelectionWeight?.Expr ?? "", formula => offer.SelectionWeight = formula);
        AddTextField("available", () => offer.Available?.Expr ?? "", formula => offer.Available = formula);
        // An offer of another type shows just the common fields above.
        switch (offer)
        {
            case ShopLiteralOffer literal:
                AddText("store item:", literal.StoreItem?.ID ?? None);
                AddText("display type:", literal.Display.DisplayType);
                AddText("title:", literal.Display.Title);
                AddText("bottom:", literal.Display.BottomText);
                break;
            case ShopPartsOffer parts:
                AddText("rarity:", parts.Rarity?.AssetName ?? None);
                AddText("quantity:", $"{parts.Quantity}");
                if (parts.Price is { } price)
                    AddText("price:", $"{price.Currency} {price.PriceString}");
                break;
            case ShopFreeCrateOffer free:
                AddCrateOption("silver", free.SilverCrate, free.SilverDisplay, free.SilverWeight);
                AddCrateOption("gold", free.GoldCrate, free.GoldDisplay, free.GoldWeight);
                break;
        }
    }

    /// <summary>
    /// Item and weight get a line even when missing, whereas the title is left out if there is no
    /// display.
    /// </summary>
    private void AddCrateOption(string label, StoreItem? item, ShopItemDisplay? display, SerializableExpression? weight)
    {
        AddText($"{label} store item:", item?.ID ?? None);
        AddText($"{label} weight:", weight?.Expr ?? "");
        if (display is not null)
            AddText($"{label} title:", display.Title);
    }
}
