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

namespace PDLX.Menu.Shop;

/// <summary>Reads the pictures and dates that offers name.</summary>
public static class ShopUtil
{
    /// <summary>The image is transparent until the sprite has arrived.</summary>
    public static void LoadSprite(AssetReference<Sprite>? reference, Image image)
    {
        image.Color = Color.Clear;
        ContentLoaderHelper.LoadSprite(reference, image, sprite => Reveal(image, sprite));
    }

    /// <inheritdoc cref="LoadSprite(AssetReference{Sprite}, Image)"/>
    /// <param name="address">Of a sprite, or of an atlas with the sprite's name in brackets.</param>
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
