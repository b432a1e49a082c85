using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Shop.Page;

/// <summary>The picture and the texts of a configured offer.</summary>
public sealed class ShopCardFace : Component
{
    private ShopItemDisplay? shown;

    public required Image Background { get; init; }

    public required Image Picture { get; init; }

    public required Label Title { get; init; }

    public required Label Value { get; init; }

    public required Label BottomText { get; init; }

    /// <summary>Its plate is hidden with it.</summary>
    public required Label Bonus { get; init; }

    /// <inheritdoc cref="Bonus"/>
    public required Label Banner { get; init; }

    public void Show(ShopItemDisplay display)
    {
        if (display == shown)
            return;

        shown = display;
        ShowLine(Title, display.Title);
        ShowLine(Value, display.Value);
        ShowLine(BottomText, display.BottomText);
        ShowTag(Bonus, $"{display.BonusValue} {display.BonusTitle}".Trim());
        ShowTag(Banner, display.BannerBottomText);
        ShowPicture(Picture, display.Image);
        ShowPicture(Background, display.Background);

        foreach (var (element, settings) in SceneObject.FindConfigured(display.UIConfiguration.Object))
        {
            element.GetComponent<Label>()?.Text = "";
            element.SceneObject.IsActive = true;
            element.ApplyConfiguration(settings, imageLoadedCheck: () => element.IsAlive());
        }
    }

    /// <summary>An empty line leaves its room to the others.</summary>
    private static void ShowLine(Label line, string text)
    {
        line.Text = text;
        line.SceneObject.IsActive = text.Length > 0;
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
            ShopUtil.LoadSprite(sprite, image);
    }
}
