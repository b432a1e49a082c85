using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.Util.Content;
using Lattix.Util.Time;

namespace PDLX.Menu.Shop;

/// <summary>Loads the pictures and parses the dates of the shop's configuration.</summary>
public static class ShopUtil
{
    /// <summary>Loads a sprite into the image, which stays transparent until then.</summary>
    public static void LoadSprite(AssetReference<Sprite>? reference, Image image)
    {
        image.Color = Color.Clear;
        ContentLoaderHelper.LoadSprite(reference, image, sprite => Reveal(image, sprite));
    }

    /// <inheritdoc cref="LoadSprite(AssetReference{Sprite}, Image)"/>
    /// <param name="address">The address of a sprite, or that of an atlas followed by the sprite's name in brackets.</param>
    public static void LoadSprite(string address, Image image)
    {
        if (!address.Contains('['))
        {
            LoadSprite(new AssetReference<Sprite>(address), image);
            return;
        }

        image.Color = Color.Clear;
        ContentLoaderHelper.LoadSpriteAtlasSprite(address, image, sprite => Reveal(image, sprite));
    }

    /// <summary>Converts a date in US Central time to UTC; null for a blank text.</summary>
    public static DateTime? GetTime(string? text) => string.IsNullOrWhiteSpace(text) ? null : TimeUtil.ParseCtStringToUtcDateTime(text);

    private static void Reveal(Image image, Sprite? sprite)
    {
        if (sprite is not null && image.IsAlive())
            image.Color = Color.White;
    }
}
