/*
 * Lists no in-game prices and displays its product's price, or an empty text without one.
 */
namespace Lattix.GameData;

/// <summary>Costs money.</summary>
public class IAPStoreItem : StoreItem
{
    protected override IEnumerable<StoreItemParseablePrice> Prices => [];

    public override string[] GetDisplayPrice(StoreItemContext storeItemContext) => [Product?.Price ?? ""];
}
