namespace PDLX.Menu.Shop.Page;

/// <summary>The card of a configured offer: a picture, a few texts and the price.</summary>
public class ShopSingleItemView : ShopOfferView
{
    public required ShopCardFace Face { get; init; }

    public override void Initialize(ShopItem item, string? cost)
    {
        base.Initialize(item, cost);
        Face.Show(item.Display!);
    }
}

/// <summary>The highlighted card of several things of one kind.</summary>
public sealed class ShopTripleItemView : ShopSingleItemView;

/// <summary>The wide card of several different things.</summary>
public sealed class ShopBundleItemView : ShopSingleItemView;
