using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Shop.Page;

/// <summary>The card of a configured offer: a picture, a few texts and the price.</summary>
public class ShopSingleItemView : ShopOfferView
{
    public required Image Picture { get; init; }

    public required Image Background { get; init; }

    public required Label Title { get; init; }

    public required Label Value { get; init; }

    public required Label BottomText { get; init; }

    /// <summary>Its plate is hidden with it.</summary>
    public required Label Bonus { get; init; }

    /// <inheritdoc cref="Bonus"/>
    public required Label Banner { get; init; }

    public override void Initialize(ShopItem item, string? cost)
    {
        base.Initialize(item, cost);
        var display = item.Display!;
        Title.Text = display.Title;
        Value.Text = display.Value;
        BottomText.Text = display.BottomText;
        ShowTag(Bonus, $"{display.BonusValue} {display.BonusTitle}".Trim());
        ShowTag(Banner, display.BannerBottomText);
        ShowPicture(Picture, display.Image);
        ShowPicture(Background, display.Background);
        foreach (var (element, settings) in SceneObject.FindConfigured(display.UIConfiguration.Object))
        {
            element.GetComponent<Label>()?.Text = "";
            element.ApplyConfiguration(settings, imageLoadedCheck: () => element.IsAlive());
        }
    }

    private static void ShowTag(Label tag, string text)
    {
        tag.Text = text;
        tag.SceneObject.Parent!.IsActive = text.Length > 0;
    }

    private static void ShowPicture(Image image, AssetReference<Sprite>? sprite)
    {
        image.SceneObject.IsActive = sprite is { IsValid: true };
        if (image.SceneObject.IsActive)
            ImageUtil.LoadSpriteWithFade(sprite, image, ImageUtil.ItemFadeSeconds);
    }
}
